namespace TovraSDK;

/// <summary>What Lightning wallets tell the analytics.</summary>
public static class LightningEvents
{
    extension(AnalyticsEvents)
    {
        /// <summary>The player was led to a wallet with a cash-out.</summary>
        public static void SendLnWalletLaunched(LightningWallet? wallet, bool promoted, bool recommended, bool cashoutIsPending)
        {
            if (wallet is null) return;
            AnalyticsEvents.Log.LogLong($"ln wallet launched: {wallet.WalletID}; promoted {promoted}; recommended {recommended}; pending {cashoutIsPending}");
            AnalyticsEvents.Log.LogEvent("ln_wallet_launch", new("wallet_id", wallet.WalletID), new("promoted", promoted.ToString()),
                new("recommended", recommended.ToString()), new("recent", wallet.IsRecentlyInstalled().ToString()), new("pending", cashoutIsPending.ToString()));
        }

        /// <summary>The player looks at a wallet in the store.</summary>
        public static void SendLnWalletStoreClick(LightningWallet? wallet, bool promoted, bool recommended)
        {
            if (wallet is null) return;
            if (wallet.IsPseudoWallet)
            {
                AnalyticsEvents.Log.LogError($"Tried to log store click for pseudo wallet {wallet.WalletID}");
                return;
            }
            AnalyticsEvents.Log.Log($"ln wallet store click: {wallet.WalletID}; promoted {promoted}; recommended {recommended}");
            AnalyticsEvents.Log.LogEvent("ln_wallet_store_click", new("wallet_id", wallet.WalletID), new("promoted", promoted.ToString()),
                new("recommended", recommended.ToString()), new("open_url", wallet.StoreUrl));
        }

        /// <summary>The player cashed out to a wallet that was installed just now.</summary>
        public static void SendLnWalletRecentlyInstalled(LightningWallet? wallet, bool promoted, bool recommended)
        {
            if (wallet is null) return;
            if (wallet.IsPseudoWallet)
            {
                AnalyticsEvents.Log.LogError($"Tried to log recently installed for pseudo wallet {wallet.WalletID}");
                return;
            }
            AnalyticsEvents.Log.Log($"ln wallet recently installed: {wallet.WalletID}; promoted {promoted}; recommended {recommended}");
            AnalyticsEvents.Log.LogEvent("ln_recent_wallet",
                new("wallet_id", wallet.WalletID), new("promoted", promoted.ToString()), new("recommended", recommended.ToString()));
        }
    }
}
