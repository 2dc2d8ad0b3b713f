namespace Pelmora.Dashboard;

/// <summary>The way into the game, or the time until there is something to earn again.</summary>
static class PlayArea
{
    // Who waits has other games to look at, and all cards above them.
    const float Height = 204, Waiting = 160;

    public static SceneObject Build(out PlayView view)
    {
        var time = new Label(Looks.Title with { Size = 80, Color = Looks.Accent }) { Align = Align.Left };
        var locked = new SceneObject("Locked")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.Card with { Radius = 48 }, TakesPointer = false }],
            Children =
            [
                Icons.Icon("clock", Area.At(Align.Left, Align.Center, 116, 116, 98)),
                new("Text") { Area = Area.Fill(182, 18, 30, 92), Components = [new Label(Looks.Strong) { Text = "New party power in", Align = Align.Left }] },
                new("Time") { Area = Area.Fill(182, 60, 30, 14), Components = [time] },
            ],
        };
        view = new() { PlayButtonAd = Play("Play with ad", "ad"), PlayButtonFree = Play("Play", "play"), PlayResetTimer = locked, TimerText = time };
        return new("Play area")
        {
            Components = [new Column { StretchesWidth = true }, new FitToContent()],
            Children = [Room("Ways in", Height, view.PlayButtonAd, view.PlayButtonFree), Room("Time", Waiting, locked)],
        };
    }

    static SceneObject Room(string name, float height, params SceneObject[] content) => new(name) { Area = Area.Center(980, height), Components = [new Unfold { Height = height }], Children = content };

    static SceneObject Play(string name, string icon) => new SceneObject(name)
    {
        Area = Area.Fill(),
        Components =
        [
            new Image { Box = Looks.GoButton.Box with { Radius = 56, ShadowOffset = new(0, -14) } },
            new Button { Clicked = new(() => DashboardManager.Instance!.OnPlayButtonPressed()) },
            new Inviting(),
        ],
        Children =
        [
            new("Caption")
            {
                Area = Area.Fill(),
                Components = [new Row { Spacing = 28 }],
                Children = [Icons.Icon(icon, Area.Center(116, 116)), Word.Of(new(Looks.GoButton.Caption with { Size = 112 }) { Text = "Play" })],
            },
        ],
    }.OnEnter();
}
