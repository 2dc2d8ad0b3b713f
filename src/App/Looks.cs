namespace Pelmora;

/// <summary>The looks that the screens share: colours, texts and controls.</summary>
static class Looks
{
    public static readonly Color
        Above = Color.Parse("#2B2250"), Below = Color.Parse("#151033"),
        Panel = Color.Parse("#3A2F6B"), Edge = Color.Parse("#6C5CE7"), Ink = Color.Parse("#1B1433"),
        Text = Color.Parse("#FFF6E5"), Accent = Color.Parse("#FFC93C"), Go = Color.Parse("#3DDC97"), Danger = Color.Parse("#FF6B6B");

    public static readonly BoxStyle Card = new(Panel) { Radius = 36, Outline = Edge.WithAlpha(0.5f), OutlineWidth = 3 };

    public static readonly TextStyle
        Number = new(120, Text) { Bold = true },
        Title = new(64, Text) { Bold = true },
        Caption = new(30, Text.WithAlpha(0.65f)),
        Body = new(36, Text);

    public static readonly ButtonStyle
        GoButton = Button(Go), AccentButton = Button(Accent), DangerButton = Button(Danger), QuietButton = Button(Panel, Text);

    public static readonly SwitchStyle Switch = new()
    {
        Off = new(Ink) { Radius = 1000, Outline = Edge, OutlineWidth = 4 },
        On = new(Go) { Radius = 1000 },
        Knob = new(Text) { Radius = 1000 },
    };

    public static readonly TextInputStyle Input = new()
    {
        Text = new(38, Text),
        Placeholder = Text.WithAlpha(0.4f),
        Box = new(Ink) { Radius = 24, Outline = Edge, OutlineWidth = 4 },
        FocusedBox = new(Ink) { Radius = 24, Outline = Accent, OutlineWidth = 6 },
        WrongBox = new(Ink) { Radius = 24, Outline = Danger, OutlineWidth = 6 },
        Caret = Accent,
        Selection = Edge,
    };

    static ButtonStyle Button(Color color, Color? text = null) =>
        new(new(color) { Radius = 28, Outline = Ink, OutlineWidth = 5 }, new(40, text ?? Ink) { Bold = true });
}
