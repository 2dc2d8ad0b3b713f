namespace TovraSDK;

// Where to, and in what.
public sealed partial class CashOut
{
    string[] platformKeys = [];

    /// <summary>Offers the platforms. Those that are there already stay, unless others are on offer now.</summary>
    public void SetUpPlatformsUI()
    {
        var config = userCashoutConfig!;
        var offered = config.Platforms!;
        if (offered.Keys.SequenceEqual(platformKeys)) return;
        platformKeys = [];
        ClearChildren(PlatformContainer);
        foreach (var entry in offered.Values)
        {
            var platform = new CashoutPlatform(Text(entry, "name"));
            var isCoinbase = platform.name.Equals("coinbase", StringComparison.OrdinalIgnoreCase);
            PlatformTemplate.Spawn(PlatformContainer, set: it =>
            {
                it.SetPlatformName(isCoinbase ? "coinbase" : platform.name);
                it.Get<Button>()!.Clicked.Add(() => Choose(platform, config));
            });
        }
        platformKeys = [.. offered.Keys];
    }

    /// <summary>Remembers what the player wants, and shows what the points become.</summary>
    public void SetCashoutDetails(CashoutCurrency currency, CashoutPlatform platform)
    {
        (CurrentPlatform, CurrentCurrency) = (platform, currency);
        if (platform.name == Lightning) lightningCashOut.Setup(SupportedWallets, userRewardConfig);
        else lightningCashOut.Teardown();
        if (currency.name == "Bitcoin") ShowBitcoinValue();
        else (TopLabel.Text, BitcoinAmount.Text, BottomLabel.Text) = ("CONVERT TO", currency.name.ToUpperInvariant(), "CONVERSION RATE MAY VARY");
    }

    void ShowBitcoinValue() =>
        (TopLabel.Text, BitcoinAmount.Text, BottomLabel.Text) = ("VALUE", $"{userRewardConfig?.TovraPointsBTCValue ?? "0"} BTC", "BITCOIN");

    void Choose(CashoutPlatform platform, UserCashoutConfig config)
    {
        SoundEffects.PlayClick();
        CurrentPlatform = platform;
        CurrencySelectionTitle.Text = platform.name;
        Prefill(platform);
        ClearChildren(CurrencyContainer);
        var keys = (IReadOnlyList<object?>)((IReadOnlyDictionary<string, object?>)config.Platforms![platform.name.ToLowerInvariant()]!)["currencies"]!;
        foreach (var key in keys)
        {
            var entry = config.Currencies![((string)key!).ToLowerInvariant()];
            var currency = new CashoutCurrency(Text(entry, "name"), Text(entry, "symbol"));
            CurrencyTemplate.Spawn(CurrencyContainer, set: it =>
            {
                it.SetCurrencyName(currency.name);
                it.SetCurrencySymbol(currency.symbol);
                it.Get<Button>()!.Clicked.Add(() => Choose(currency, platform));
            });
            CurrencySelectionAnimator.Fire("OpenCurrency");
        }
        progressUI.onChooseCurrency.Raise();
    }

    void Choose(CashoutCurrency currency, CashoutPlatform platform)
    {
        SoundEffects.PlayClick();
        SetCashoutDetails(currency, platform);
        CurrencySelectionAnimator.Reset("Return");
        CurrencySelectionAnimator.Fire("NextPage");
        BackToCurrencyScreen.LeadBack(backButtonSprite, () =>
        {
            CurrencySelectionAnimator.Reset("NextPage");
            CurrencySelectionAnimator.Fire("Return");
        });
        progressUI.onVerify.Raise();
    }

    static string Text(object? entry, string key) => (string)((IReadOnlyDictionary<string, object?>)entry!)[key]!;
}
