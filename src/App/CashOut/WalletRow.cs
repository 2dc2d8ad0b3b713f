namespace Pelmora.CashOut;

/// <summary>How a wallet looks in a list, and without the button in any other place.</summary>
static class WalletRow
{
    const float Height = 150, TextStart = 142;

    static readonly TextStyle link = Looks.Caption with { Size = 32, Bold = true, Color = Looks.Accent };

    /// <summary>A row.</summary>
    /// <param name="isChoice">Whether a press on it chooses the wallet; otherwise it has been chosen.</param>
    /// <param name="help">Explains the wallet.</param>
    public static Template<LightningWalletOptionDisplay> Of(bool isChoice, Action? help = null) => new(() =>
    {
        LightningWalletOptionDisplay it = null!;
        Label action = new(Looks.GoButton.Caption with { Size = 32 }), promo = new(Looks.Caption with { Bold = true, Color = Looks.Ink }) { SmallestSize = 16 };
        Image icon = new() { KeepsAspect = true, TakesPointer = false }, ground = new() { Box = new(Color.White) { Radius = 20 }, TakesPointer = false };
        Label name = new(Looks.Strong with { Size = 42 }) { Align = Align.Left, SmallestSize = 28 };
        Label amount = new(Looks.Strong with { Size = 48, Color = Looks.Accent }) { Align = Align.Right, SmallestSize = 28 }, currency = new(Looks.Caption with { Bold = true }) { Align = Align.Right };
        var offer = Link("See the offer", () => it.OnSecondaryButtonClicked());
        var sign = new SceneObject("Action")
        {
            Area = Area.At(Align.Right, Align.Right, 220, 84, -26),
            Components = [new Image { Box = Looks.GoButton.Box, TakesPointer = false }],
            Children = [new("Caption") { Area = Area.Fill(), Components = [action] }],
        };
        var gleam = Gleam(out var shine);
        var badge = new SceneObject("Promotion") { Area = Area.At(Align.TopRight, Align.Right, 240, 44, -16, 8), Components = [ground], Children = [new("Text") { Area = Area.Fill(12, 0, 12, 0), Components = [promo] }] };
        var content = new SceneObject("Wallet")
        {
            Area = Popup.Line(Height),
            Components = isChoice ? [new Image { Box = Looks.QuietButton.Box }, new Button { Clicked = new(() => it.OnPrimaryButtonClicked()) }] : [new Image { Box = Looks.Inset with { Radius = 32 } }],
            Children =
            [
                gleam,
                new("Icon") { Area = Area.At(Align.Left, Align.Center, 92, 92, 78), Components = [icon] },
                new("Texts")
                {
                    Area = Area.Fill(TextStart, 0, 0, 0),
                    Components = [new Column { Align = Align.Left }],
                    Children = [new("Name") { Area = Area.Center(isChoice ? 340 : 310, 56), Components = [name] }, help is null ? offer : Link("What is this?", help)],
                },
                isChoice ? sign : new("Payout")
                {
                    Area = Area.At(Align.Right, Align.Right, 260, 110, -34),
                    Components = [new Column { StretchesWidth = true }],
                    Children = [new("Amount") { Area = Area.Center(260, 58), Components = [amount] }, new("Currency") { Area = Area.Center(260, 40), Components = [currency] }],
                },
                badge,
            ],
        };
        var banners = new SceneObject("Banners") { Area = Popup.Line(240), Components = [new Column { Spacing = 14 }, new FitToContent()] };
        it = new()
        {
            walletIcon = icon, displayNameText = name, primaryButton = sign, primaryButtonText = action, secondaryButton = offer,
            currencyAmountText = isChoice ? null : amount, currencyNameText = isChoice ? null : currency,
            promoTextContainer = badge, promoText = promo, promoTextBgImage = ground, shine = shine,
            promoBannerContainer = banners, promoImageTemplate = OfferWindow.Picture(240), fixedContent = content,
        };
        return new("Wallet row")
        {
            Area = Popup.Line(Height),
            Components = [it, new Column { Spacing = 14 }, new FitToContent()],
            Children = [banners, content],
        };
    });

    static SceneObject Link(string text, Action pressed) => new(text)
    {
        Area = Area.Center(240, 54),
        Components = [new Image { Box = new(Color.Clear) { Radius = 16 } }, new Button { Clicked = new(pressed) }],
        Children = [new("Text") { Area = Area.Fill(), Components = [new Label(link) { Text = text, Align = Align.Left }] }],
    };

    static SceneObject Gleam(out Shine shine)
    {
        var stripe = new SceneObject("Stripe") { Active = false, Area = Area.Center(70, 260), LocalAngle = -20, Components = [new Image { Box = new(Color.White.WithAlpha(0.25f)), TakesPointer = false }] };
        shine = new() { shine = stripe, localXRange = new(-620, 620), speed = 0.9f, isLooping = true, autoPlay = true, shineTransformOnlyActiveDuringAnimation = true };
        return new("Gleam") { Area = Area.Fill(), Components = [new Mask { Radius = Looks.QuietButton.Box.Radius }, shine], Children = [stripe] };
    }
}
