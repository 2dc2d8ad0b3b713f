namespace Pelmora.Screens;

/// <summary>What a <see cref="Banner"/> looks like.</summary>
static class BannerWindow
{
    public static readonly Template Template = new(Build);

    const float Width = 1020, Gap = 26;

    static readonly BoxStyle ground = Looks.Card with { Radius = 48, Shadow = Looks.Ink.WithAlpha(0.55f), ShadowOffset = new(0, -14), ShadowBlur = 30 };

    static SceneObject Build()
    {
        var title = new Label(Looks.Strong with { Size = 44 }) { Marked = false, Align = Align.Left, Wraps = true };
        var text = new Label(Looks.Caption with { Size = 34 }) { Marked = false, Align = Align.Left, Wraps = true };
        var word = new Label(Looks.AccentButton.Caption with { Size = 38 }) { SmallestSize = 20 };
        var offer = new SceneObject("Offer")
        {
            Area = Area.Fill(),
            Children = [KeyCap(), new("Word") { Area = Area.Fill(88, 0, 18, 0), Components = [word] }],
        };
        var icon = Icons.Icon("mail", Area.Center(112, 124));
        var thanks = Icons.Icon("check", Area.Center(64, 64));
        thanks.Active = false;
        var panel = new SceneObject("Panel")
        {
            Area = Area.At(Align.Top, Align.Top, Width, 0, 0, -Gap),
            Components =
            [
                new Image { Box = ground }, new Row { Padding = new(36), Spacing = 28 }, new FitToContent(),
                new Banner { Title = title, Text = text, Picture = icon.Get<Image>()!, Word = word, Offer = offer, Thanks = thanks },
            ],
            Children =
            [
                icon,
                new("Message")
                {
                    Components = [new Column { Spacing = 4, StretchesWidth = true }, new FitToContent(), new LayoutElement { FlexibleWidth = 1 }],
                    Children = [new("Title") { Components = [title, new FitToContent()] }, new("Text") { Components = [text, new FitToContent()] }],
                },
                new("Button") { Area = Area.Center(224, 96), Components = [new Image { Box = Looks.AccentButton.Box }], Children = [offer, thanks] },
            ],
        };
        return new("Banner")
        {
            Layer = Layers.Banner,
            Components = [new Canvas()],
            Children = [panel],
        };
    }

    /// <summary>The arrow upwards, as it stands on the keyboard.</summary>
    static SceneObject KeyCap()
    {
        var arrow = Icons.Icon("more", Area.Fill(10));
        arrow.LocalAngle = 180;
        return new("Key")
        {
            Area = Area.At(Align.Left, Align.Left, 58, 58, 22),
            Components = [new Image { Box = new(Looks.Ink) { Radius = 16 } }],
            Children = [arrow],
        };
    }
}
