namespace Pelmora.Design;

/// <summary>The looks that the screens share: colours, boxes, texts and controls. The first page of the scene "gallery" shows them all.</summary>
static class Looks
{
    const float Round = 1000;

    public static readonly Color
        Above = Color.Parse("#221850"), Below = Color.Parse("#140E38"),
        Panel = Color.Parse("#2B2069"), Edge = Color.Parse("#6C5CE7"), Ink = Color.Parse("#1B1433"),
        Text = Color.Parse("#FFF6E5"), Accent = Color.Parse("#FFC93C"), Danger = Color.Parse("#FF6B6B"),
        Cloud = Color.Parse("#E9E2FF"), Shine = Color.Parse("#9A88FF");

    public static readonly BoxStyle
        Background = new(Color.Parse("#5B46C4")) { FillBelow = Color.Parse("#24185E") },
        Shade = new(Below.WithAlpha(0.78f)), // Over what a popup covers.
        Card = new(Color.Parse("#3B2D85")) { FillBelow = Panel, Radius = 36, Outline = Edge, OutlineWidth = 4 };

    /// <summary>Something let into the ground, such as the track of a bar.</summary>
    public static readonly BoxStyle Inset = new(Ink) { Radius = Round, Outline = Edge, OutlineWidth = 4 };

    public static readonly TextStyle
        Number = new(120, Text) { Bold = true },
        Title = new(68, Text) { Bold = true },
        Body = new(38, Text),
        Strong = Body with { Bold = true },
        Caption = new(30, Color.Parse("#B9AEE8")),
        WallCaption = Caption with { Color = Text.WithAlpha(0.85f) }, // Readable on a wall of any colour and on a button, as the next one is.
        Wrong = new(34, Color.Parse("#FFB5AB")) { Bold = true };

    public static readonly ButtonStyle
        GoButton = Thick("#5FF0B0", "#2CC583", "#178A58", Ink) with { TakesEnter = true }, // The way on.
        AccentButton = Thick("#FFDC73", "#FFB92E", "#C47D12", Ink),
        DangerButton = Thick("#FF9388", "#F4565E", "#A82C46", Ink) with { Look = ControlLook.Default with { Disabled = new(0.66f, 0.72f, 0.86f) } }, // Darker, its caption can't be read.
        QuietButton = Thick("#7B69DA", "#5A49B2", "#2A1F5E", Text);

    public static readonly SwitchStyle Switch = new()
    {
        Off = Inset,
        On = new(Color.Parse("#2CC583")) { FillBelow = Color.Parse("#5FF0B0"), Radius = Round },
        Knob = new(Color.White) { FillBelow = Color.Parse("#E4DCF5"), Radius = Round, Shadow = Ink.WithAlpha(0.5f), ShadowOffset = new(0, -5) },
    };

    public static readonly TextInputStyle Input = new()
    {
        Text = Body,
        Placeholder = Color.Parse("#8A7FC0"),
        Box = new(Ink) { Radius = 28, Outline = Edge, OutlineWidth = 4 },
        FocusedBox = new(Ink) { Radius = 28, Outline = Accent, OutlineWidth = 6 },
        WrongBox = new(Ink) { Radius = 28, Outline = Danger, OutlineWidth = 6 },
        Caret = Accent,
        Selection = Edge,
    };

    static ButtonStyle Thick(string fill, string below, string side, Color text) => new(
        new(Color.Parse(fill)) { FillBelow = Color.Parse(below), Radius = 32, Shadow = Color.Parse(side), ShadowOffset = new(0, -8) },
        new(42, text) { Bold = true });
}
