namespace Pelmora.CashOut;

/// <summary>Shows in pictures what is offered with a wallet.</summary>
static class OfferWindow
{
    public static readonly Template<LightningPromotedWalletOfferPopupDisplay> Template = new(() =>
    {
        LightningPromotedWalletOfferPopupDisplay it = null!;
        var pictures = new SceneObject("Pictures")
        {
            Area = Popup.Line(400),
            Components = [new Column { Spacing = 20 }, new FitToContent(), new Image { Box = new(Color.Clear) }, new Button { Clicked = new(() => it.OnOfferClicked()) }],
        };
        var close = Looks.QuietButton.Button("Close", Popup.Line(120), () => it.Object.Destroy()).OnEscape();
        it = new() { container = pictures, imageLoaderTemplate = Picture(400), closeButton = close.Get<Button>()! };
        return Popup.Alone("Wallet offer", Layers.Overlay, it, pictures, close);
    });

    /// <summary>A picture that the back end names; it fades in when it is there.</summary>
    public static Template<ImageLoader> Picture(float height) => new(() =>
    {
        var image = new Image { KeepsAspect = true, TakesPointer = false };
        return new("Picture")
        {
            Tag = Tags.Dynamic,
            Area = Popup.Line(height),
            Components = [image, new ImageLoader { TargetImage = image, OnImageLoaded = new(() => image.Object.FadeTo(1, 0.2f, from: 0).InRealTime().Play()) }],
        };
    });
}
