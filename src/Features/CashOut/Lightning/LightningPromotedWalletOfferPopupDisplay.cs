namespace TovraSDK;

/// <summary>Shows in pictures what is offered with a wallet.</summary>
public sealed class LightningPromotedWalletOfferPopupDisplay : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LightningPromotedWalletOfferPopupDisplay>();

    Action? offerClicked;

    /// <summary>Whether the player sees the offer before or after the cash-out.</summary>
    public enum PopupContext { PreCashOut, PostCashOut }

    /// <summary>Holds the pictures.</summary>
    public required SceneObject container { get; init; }

    /// <summary>One of them; its object has the tag of things made while the app runs.</summary>
    public required Template<ImageLoader> imageLoaderTemplate { get; init; }

    /// <summary>Ends the popup.</summary>
    public required Button closeButton { get; init; }

    /// <summary>Fills the popup; without pictures it ends.</summary>
    public void Setup(LightningCashOut.PromotedWallet promoted, PopupContext context, Action? onOfferClicked)
    {
        container.DestroyDynamicChildren();
        offerClicked = onOfferClicked;
        var pictures = context switch
        {
            PopupContext.PreCashOut => promoted.DetailUrls,
            PopupContext.PostCashOut => promoted.CashoutUrls,
            _ => throw new ArgumentOutOfRangeException(nameof(context)),
        };
        if (pictures.Count == 0) pictures = promoted.BannerUrls;
        if (pictures.Count == 0)
        {
            log.LogError("LightningPromotedWalletOfferPopupDisplay: No URLs provided for the promoted wallet offer.");
            Object.Destroy();
        }
        foreach (var picture in pictures) imageLoaderTemplate.Spawn(container).LoadImageFireAndForget(picture);
    }

    /// <summary>The player takes the offer, if there is more to it than pictures.</summary>
    public void OnOfferClicked()
    {
        log.Log("Promo offer clicked");
        if (offerClicked is null) return;
        try
        {
            offerClicked();
        }
        catch (Exception e)
        {
            log.Log(e, "LnPwOfferClick");
        }
        closeButton.Clicked.Raise();
    }
}
