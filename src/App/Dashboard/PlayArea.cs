namespace Pelmora.Dashboard;

/// <summary>The way into the game, or the time until there is something to earn again.</summary>
sealed class PlayArea
{
    public PlayArea(Area area, Action pressed)
    {
        WithAd = Play("Play with ad", "ad", pressed);
        Free = Play("Play", "play", pressed);
        Locked = new("Locked")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.Card with { Radius = 48 }, TakesPointer = false }],
            Children =
            [
                Icons.Icon("clock", Area.At(Align.Left, Align.Center, 130, 130, 106)),
                new("Text") { Area = Area.Fill(196, 38, 30, 118), Components = [new Label(Looks.Strong with { Size = 40 }) { Text = "New party power in", Align = Align.Left }] },
                new("Time") { Area = Area.Fill(196, 84, 30, 24), Components = [Time] },
            ],
        };
        Object = new("Play area") { Area = area, Children = [WithAd, Free, Locked] };
    }

    public SceneObject Object { get; }

    public SceneObject WithAd { get; }

    public SceneObject Free { get; }

    public SceneObject Locked { get; }

    public Label Time { get; } = new(Looks.Title with { Size = 80, Color = Looks.Accent }) { Align = Align.Left };

    static SceneObject Play(string name, string icon, Action pressed)
    {
        var button = new SceneObject(name)
        {
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.GoButton.Box with { Radius = 56, ShadowOffset = new(0, -14) } }, new Button { Clicked = new(pressed) }],
            Children =
            [
                new("Caption")
                {
                    Area = Area.Fill(),
                    Components = [new Row { Spacing = 28 }],
                    Children = [Icons.Icon(icon, Area.Center(116, 116)), Word.Of(new(Looks.GoButton.Caption with { Size = 112 }) { Text = "Play" })],
                },
            ],
        };
        button.Add(new Animator { States = [new("Inviting", button.ScaleTo(1.03f, 0.9f, Ease.InOutSine, from: 1).AndBack().Repeat())] });
        return button;
    }
}
