using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

/// <summary>Which wallets are on offer: those of the catalogue that the back end allows, each with what it says of them.</summary>
sealed class WalletOffer
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<WalletOffer>();

    readonly IReadOnlyDictionary<string, object?> allowed;

    /// <param name="catalogue">The wallets that can be on offer, in this order.</param>
    /// <param name="known">The wallets that this app knows.</param>
    /// <param name="allowed">What the back end says, by the wallets' ids.</param>
    public WalletOffer(LightningWalletsConfig catalogue, LightningWalletsConfig known, IReadOnlyDictionary<string, object?> allowed)
    {
        this.allowed = allowed;
        SupportedWallets =
        [
            .. catalogue.SupportedWallets
                .Where(wallet => allowed.ContainsKey(wallet.WalletID) && !wallet.IsPseudoWallet && known.SupportedWallets.Any(other => other.WalletID == wallet.WalletID))
                .OrderBy(Order),
        ];
        RecommendedWallets = [.. SupportedWallets.Where(wallet => Is("recommended", wallet))];
        PromotedWallets = [.. SupportedWallets.Where(wallet => Is("promoted", wallet, otherwise: false)).Select(Read)];
    }

    public IReadOnlyList<LightningWallet> SupportedWallets { get; }

    public IReadOnlyList<LightningWallet> RecommendedWallets { get; }

    public IReadOnlyList<LightningCashOut.PromotedWallet> PromotedWallets { get; }

    /// <summary>Whether a wallet is promoted, and with what.</summary>
    public bool IsPromoted(string walletId, [NotNullWhen(true)] out LightningCashOut.PromotedWallet? details, out bool recommended)
    {
        recommended = RecommendedWallets.Any(it => it.WalletID == walletId);
        details = PromotedWallets.FirstOrDefault(it => it.Wallet.WalletID == walletId);
        return details is not null;
    }

    LightningCashOut.PromotedWallet Read(LightningWallet wallet)
    {
        var entry = Entry(wallet);
        return new(wallet, entry.TextOrEmpty("promoOfferText"),
            Color.TryParse(entry.TextIfAny("promoOfferTextBgColor"), out var color) ? Optional.Of(color) : Optional.Empty<Color>(),
            Addresses("promoBannerUrls"), Addresses("promoDetailUrls"), Addresses("promoCashoutUrls"));

        IReadOnlyList<string> Addresses(string key)
        {
            if (entry.GetValueOrDefault(key) is not IReadOnlyList<object?> all) return [];
            if (all.All(it => it is string)) return [.. all.Cast<string>()];
            log.LogError($"failed to retrieve {key} for {wallet.WalletID}: not all are texts");
            return [];
        }
    }

    int Order(LightningWallet wallet)
    {
        var entry = Entry(wallet);
        try
        {
            return entry.Int("order");
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException)
        {
            log.Log(e, "GetOrderedWallets");
            return 0;
        }
    }

    IReadOnlyDictionary<string, object?> Entry(LightningWallet wallet) =>
        allowed[wallet.WalletID] as IReadOnlyDictionary<string, object?> ?? throw new InvalidDataException($"What is said of {wallet.WalletID} isn't readable.");

    bool Is(string key, LightningWallet wallet, bool? otherwise = null) =>
        Entry(wallet).GetValueOrDefault(key, otherwise) as bool? ?? throw new InvalidDataException($"\"{key}\" is neither true nor false.");
}
