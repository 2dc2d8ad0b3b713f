namespace TovraSDK;

/// <summary>A row that shows a wallet: in the list, once it is chosen, and while a cash-out waits for it. A row has only what its template gives it.</summary>
public sealed class LightningWalletOptionDisplay : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LightningWalletOptionDisplay>();

    Action? primary, secondary, promoOffer;

    /// <summary>What a row shows, and what its buttons do; what isn't given isn't seen.</summary>
    /// <param name="Context">What the row is for, such as "Installed" or "Pending".</param>
    /// <param name="Wallet">The wallet.</param>
    /// <param name="PrimaryCallback">What the player wants with the wallet.</param>
    /// <param name="PrimaryText">The caption for it; without one the row has no button for it.</param>
    /// <param name="CurrencyName">What is paid out.</param>
    /// <param name="CurrencyAmount">How much.</param>
    /// <param name="SecondaryCallback">What else the player can do.</param>
    /// <param name="SecondaryText">The caption for that.</param>
    /// <param name="BannerUrls">Pictures that promote the wallet.</param>
    /// <param name="Shine">Whether a gleam runs over the row.</param>
    /// <param name="PromoText">What is offered with the wallet.</param>
    /// <param name="PromoTextBgColor">The ground of that text.</param>
    /// <param name="PromoCallback">Tells more of the offer.</param>
    public sealed record Config(
        string Context, LightningWallet Wallet, Action? PrimaryCallback = null, string? PrimaryText = null, string? CurrencyName = null, string? CurrencyAmount = null,
        Action? SecondaryCallback = null, string? SecondaryText = null, IReadOnlyList<string>? BannerUrls = null, bool Shine = false,
        string? PromoText = null, IOptional<Color>? PromoTextBgColor = null, Action? PromoCallback = null);

    public Image? walletIcon { get; init; }
    public Label? displayNameText { get; init; }
    public SceneObject? primaryButton { get; init; }
    public Label? primaryButtonText { get; init; }
    public SceneObject? secondaryButton { get; init; }
    public Label? secondaryButtonText { get; init; }
    public Label? currencyAmountText { get; init; }
    public Label? currencyNameText { get; init; }
    public SceneObject? promoTextContainer { get; init; }
    public Label? promoText { get; init; }
    public Image? promoTextBgImage { get; init; }
    public Shine? shine { get; init; }
    public SceneObject? promoBannerContainer { get; init; }

    /// <summary>What lies below the banners.</summary>
    public SceneObject? fixedContent { get; init; }

    /// <summary>A banner; its object has the tag of things made while the app runs.</summary>
    public Template<ImageLoader>? promoImageTemplate { get; init; }

    /// <summary>Makes a row for a wallet.</summary>
    internal static void BuildWalletOptionDisplay(Template<LightningWalletOptionDisplay> template, SceneObject container, Config config)
    {
        log.Log("Building wallet option display for: " + config.Wallet.DisplayName);
        template.Spawn(container, set: row =>
        {
            row.Object.Tag = Tags.Dynamic;
            row.Setup(config);
        });
    }

    /// <summary>Fills the row.</summary>
    public void Setup(Config config)
    {
        (primary, secondary, promoOffer) = (config.PrimaryCallback, config.SecondaryCallback, config.PromoCallback);
        displayNameText?.Text = config.Wallet.DisplayName;
        walletIcon?.Sprite = config.Wallet.Icon;
        primaryButtonText?.Text = config.PrimaryText ?? "";
        primaryButton?.Active = primary is not null && !string.IsNullOrEmpty(config.PrimaryText);
        secondaryButtonText?.Text = config.SecondaryText ?? "";
        secondaryButton?.Active = secondary is not null;
        ShowIfAny(currencyAmountText, config.CurrencyAmount);
        ShowIfAny(currencyNameText, config.CurrencyName);
        shine?.Active = config.Shine;
        ShowIfAny(promoText, config.PromoText);
        promoTextContainer?.Active = promoText is { Text: not "" };
        if (config.PromoTextBgColor is { } ground && ground.HasValue()) promoTextBgImage?.Color = ground.Value;
        ShowBanners(config.BannerUrls ?? []);
        SetContext(config.Context, config.Wallet);
        fixedContent?.Place = int.MaxValue;
    }

    /// <summary>Gives the row a name that tells developers what it is for.</summary>
    public void SetContext(string context, LightningWallet wallet)
    {
        if (App.IsDebugBuild && context != "") Object.Name = $"{context} - {wallet.DisplayName} - {Object.Name}";
    }

    /// <summary>The player wants the wallet.</summary>
    public void OnPrimaryButtonClicked() => Call(primary, "Primary");

    /// <summary>The player wants what else there is.</summary>
    public void OnSecondaryButtonClicked() => Call(secondary, "Secondary");

    /// <summary>The player wants to know more of the offer.</summary>
    public void OnPromoOfferButtonClicked() => Call(promoOffer, "Promo offer");

    void ShowBanners(IReadOnlyList<string> addresses)
    {
        promoBannerContainer.DestroyDynamicChildren();
        promoBannerContainer?.Active = addresses.Count > 0;
        foreach (var address in addresses)
        {
            if (address == "") log.LogError("received an empty url for promo banner");
            else promoImageTemplate?.Spawn(promoBannerContainer).LoadImageFireAndForget(address);
        }
    }

    static void ShowIfAny(Label? label, string? text)
    {
        if (label is null) return;
        label.Text = text ?? "";
        label.Object.Active = label.Text != "";
    }

    static void Call(Action? callback, string button)
    {
        if (callback is null) log.LogWarning($"{button} button clicked, but no callback was set.");
        else callback();
    }
}
