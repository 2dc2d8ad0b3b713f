namespace Pelmora.CashOut;

/// <summary>The way to the cash-out: a button, or what the player waits for.</summary>
sealed class CashOutArea
{
    const float IconSize = 76;

    public CashOutArea(Action pressed)
    {
        Available = Button("Cash out", Looks.AccentButton, pressed, Line("Cash out", "cash-out", Looks.AccentButton.Caption with { Size = 52 }));
        NotEnough = Line("Not enough points yet", "lock", Looks.Strong);
        Processing = Line("Your cash-out is on its way", "clock", Looks.Strong);
        Complete = Line("Cash-out complete!", "check", Looks.GoButton.Caption with { Size = 46 });
        Later = Line("Next cash-out in", "clock", Looks.Strong, Word.Of(Time));
        var stripe = new SceneObject("Stripe") { Area = Area.Center(70, 240), LocalAngle = -20, Components = [new Image { Box = new(Color.White.WithAlpha(0.35f)), TakesPointer = false }] };
        Unavailable = Button("Cash-out state", Looks.QuietButton, pressed,
            new("Gleam") { Area = Area.Fill(), Components = [new Mask { Radius = Looks.QuietButton.Box.Radius }], Children = [stripe] },
            NotEnough, Processing, Complete, Later);
        Unavailable.Add(new Shine { shine = stripe, localXRange = new(-560, 560), speed = 0.9f, isLooping = true, delayBetweenCycles = 2.5f, shineTransformOnlyActiveDuringAnimation = true });
        Ways = new("Cash-out") { Active = false, Area = Area.Fill(), Children = [Available, Unavailable] };
        var goal = Line("Cash out from", "cash-out", Looks.Strong, Word.Of(Goal), Word.Of(new(Looks.Strong) { Text = "points" }));
        Guest = new("Guest")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Looks.Below.WithAlpha(0.45f)) { Radius = 32 }, TakesPointer = false }],
            Children =
            [
                new("Goal") { Area = Area.Fill(0, 0, 0, 40), Children = [goal] },
                new("Track")
                {
                    Area = Area.Fill(36, 96, 36, 22),
                    Components = [new Image { Box = new(Looks.Ink) { Radius = 11 }, TakesPointer = false }],
                    Children = [new("Progress") { Area = Area.Fill(3), Components = [Progress] }],
                },
            ],
        };
    }

    /// <summary>For a player with an account, or a guest with enough points.</summary>
    public SceneObject Ways { get; }

    /// <summary>For all others.</summary>
    public SceneObject Guest { get; }

    public SceneObject Available { get; }

    public SceneObject Unavailable { get; }

    public SceneObject NotEnough { get; }

    public SceneObject Processing { get; }

    public SceneObject Complete { get; }

    public SceneObject Later { get; }

    public Label Time { get; } = new(Looks.Strong) { Color = Looks.Accent };

    public Label Goal { get; } = new(Looks.Strong) { Color = Looks.Accent };

    public Image Progress { get; } = new() { Box = new(Color.Parse("#FFDC73")) { FillBelow = Looks.Accent, Radius = 8 }, TakesPointer = false, Fill = 0 };

    /// <summary>Both at the same place.</summary>
    public SceneObject Build(Area area) => new("Cash-out area") { Area = area, Children = [Ways, Guest] };

    static SceneObject Button(string name, ButtonStyle style, Action pressed, params SceneObject[] content) => new(name)
    {
        Area = Area.Fill(),
        Components = [new Image { Box = style.Box }, new Button { Clicked = new(pressed) }],
        Children = content,
    };

    static SceneObject Line(string text, string icon, TextStyle style, params SceneObject[] more) => new(text)
    {
        Area = Area.Fill(),
        Components = [new Row { Spacing = 18 }],
        Children = [Icons.Icon(icon, Area.Center(IconSize, IconSize)), Word.Of(new(style) { Text = text }), .. more],
    };
}
