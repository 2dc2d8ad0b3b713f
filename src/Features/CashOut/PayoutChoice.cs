namespace TovraSDK;

/// <summary>Lets the player choose where the points go, and then what they become.</summary>
public sealed record PayoutChoice
{
    UserCashoutConfig? offer;

    /// <summary>The player has chosen a platform, whose currencies come now.</summary>
    public event Action<CashOut.CashoutPlatform> PlatformChosen = delegate { };

    /// <summary>The player has chosen a currency, too.</summary>
    public event Action<CashOut.CashoutCurrency, CashOut.CashoutPlatform> CurrencyChosen = delegate { };

    /// <summary>Holds the platforms.</summary>
    public required SceneObject PlatformContainer { get; init; }

    /// <summary>One of them, with a button.</summary>
    public required Template<Platform> PlatformTemplate { get; init; }

    /// <summary>Names the platform above its currencies.</summary>
    public required Label CurrencySelectionTitle { get; init; }

    /// <summary>Shows the currencies at "OpenCurrency", makes way at "NextPage" and comes back at "Return".</summary>
    public required Animator CurrencySelectionAnimator { get; init; }

    /// <summary>Holds the currencies.</summary>
    public required SceneObject CurrencyContainer { get; init; }

    /// <summary>One of them, with a button.</summary>
    public required Template<Currency> CurrencyTemplate { get; init; }

    /// <summary>Leads back to the currencies.</summary>
    public required Button BackToCurrencyScreen { get; init; }

    public required Sprite backButtonSprite { get; init; }

    /// <summary>Offers the platforms. Those that are there already stay, unless others are on offer now.</summary>
    public void Offer(UserCashoutConfig config)
    {
        if (offer?.Platforms!.Keys.SequenceEqual(config.Platforms!.Keys) != true)
        {
            offer = null;
            CashOut.ClearChildren(PlatformContainer);
            foreach (var entry in config.Platforms!.Values) Add(new CashOut.CashoutPlatform(Text(entry, "name")));
        }
        offer = config;
    }

    /// <summary>Shows the currencies again.</summary>
    public void Return()
    {
        CurrencySelectionAnimator.Reset("NextPage");
        CurrencySelectionAnimator.Fire("Return");
    }

    void Add(CashOut.CashoutPlatform platform) => PlatformTemplate.Spawn(PlatformContainer, set: it =>
    {
        it.SetPlatformName(platform.name.Equals("coinbase", StringComparison.OrdinalIgnoreCase) ? "coinbase" : platform.name);
        it.Get<Button>()!.Clicked.Add(() => Choose(platform));
    });

    void Add(CashOut.CashoutCurrency currency, CashOut.CashoutPlatform platform) => CurrencyTemplate.Spawn(CurrencyContainer, set: it =>
    {
        it.SetCurrencyName(currency.name);
        it.SetCurrencySymbol(currency.symbol);
        it.SetWorth(currency.amount, currency.note);
        it.Get<Button>()!.Clicked.Add(() => Choose(currency, platform));
    });

    void Choose(CashOut.CashoutPlatform platform)
    {
        SoundEffects.PlayClick();
        CurrencySelectionTitle.Text = platform.name;
        CashOut.ClearChildren(CurrencyContainer);
        var entry = (IReadOnlyDictionary<string, object?>)offer!.Platforms![platform.name.ToLowerInvariant()]!;
        foreach (var key in (IReadOnlyList<object?>)entry["currencies"]!) Add(Read(offer.Currencies![((string)key!).ToLowerInvariant()]), platform);
        CurrencySelectionAnimator.Fire("OpenCurrency");
        PlatformChosen(platform);
    }

    void Choose(CashOut.CashoutCurrency currency, CashOut.CashoutPlatform platform)
    {
        SoundEffects.PlayClick();
        CurrencyChosen(currency, platform);
        CurrencySelectionAnimator.Reset("Return");
        CurrencySelectionAnimator.Fire("NextPage");
        BackToCurrencyScreen.LeadBack(backButtonSprite, Return);
    }

    static CashOut.CashoutCurrency Read(object? entry)
    {
        var values = (IReadOnlyDictionary<string, object?>)entry!;
        return new(Text(entry, "name"), Text(entry, "symbol"), values.TextOrEmpty("amount"), values.TextOrEmpty("note"));
    }

    static string Text(object? entry, string key) => (string)((IReadOnlyDictionary<string, object?>)entry!)[key]!;
}
