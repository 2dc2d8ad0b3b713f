namespace Pelmora.Screens;

/// <summary>What a <see cref="Banner"/> looks like: so small that it fits between the buttons that a screen has in its upper corners.</summary>
static class BannerWindow
{
    /// <summary>News, which can be closed.</summary>
    public static readonly Template News = new(() => Build(null));

    /// <summary>What the player waits for, with a button that uses it.</summary>
    public static readonly Template Task = new(() => Build(new(Looks.AccentButton.Caption with { Size = 36 })));

    const float Width = 700, Height = 176, Gap = 14, Left = 124;

    static readonly BoxStyle ground = Looks.Card with { Radius = 44, Shadow = Looks.Ink.WithAlpha(0.55f), ShadowOffset = new(0, -14), ShadowBlur = 30 };

    static SceneObject Build(Label? word)
    {
        Banner banner = null!;
        var title = new Label(Looks.Strong) { Marked = false, Align = Align.Left, SmallestSize = 26 };
        var text = new Label(Looks.Caption with { Size = 34 }) { Marked = false, Align = Align.TopLeft, Wraps = true, SmallestSize = 24 };
        var icon = Icons.Icon("mail", Area.At(Align.Left, Align.Left, 80, 90, 24));
        var thanks = Icons.Icon("check", Area.Center(56, 56));
        thanks.Active = false;
        var end = word is null
            ? Icons.Button("close", Area.At(Align.Right, Align.Right, 76, 76, -20), () => banner.Close())
            : new SceneObject("Button")
            {
                Area = Area.At(Align.Right, Align.Right, 142, 92, -24, 4),
                Components = [new Image { Box = Looks.AccentButton.Box, TakesPointer = false }],
                Children = [new("Word") { Area = Area.Fill(), Components = [word] }, thanks],
            };
        var right = word is null ? 108 : 180;
        banner = new() { Title = title, Text = text, Picture = icon.Get<Image>()!, Word = word, Thanks = thanks };
        var panel = new SceneObject("Panel")
        {
            Alpha = 0,
            Area = Area.Fill(),
            Components = [new Image { Box = ground }, new Button { Clicked = new(() => banner.Press()) }, new CanvasGroup(), banner],
            Children =
            [
                icon,
                new("Title") { Area = Area.At(Align.TopLeft, Align.TopLeft, Width - Left - right, 50, Left, -18), Components = [title] },
                new("Text") { Area = Area.Fill(Left, 68, right, 12), Components = [text] },
                end,
            ],
        };
        return new("Banner")
        {
            Layer = Layers.Banner,
            Components = [new Canvas()],
            Children = [new("Place") { Area = Area.At(Align.Top, Align.Top, Width, Height, 0, -Gap), Children = [panel] }],
        };
    }
}
