namespace Pelmora.Game;

/// <summary>The popups of the game.</summary>
static class Popups
{
    const float Width = 860;

    /// <summary>A panel over the whole picture: what lies below can't be reached.</summary>
    public static SceneObject Over(string name, float height, params SceneObject[] content)
    {
        var panel = new SceneObject("Panel") { Area = Area.Center(Width, height, 0, 40), Components = [new Image { Box = Looks.Card }], Children = content };
        return new(name)
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Looks.Below.WithAlpha(0.78f)) }, new PopIn { Panel = panel }],
            Children = [panel],
        };
    }

    /// <summary>The offer to go on after a clash, with the time that is left for it.</summary>
    public static SceneObject Offer(Image timer) => Over("Offer", 620,
        Looks.Title.Label("Continue?", Area.Top(-110, 780, 90)),
        new("Timer")
        {
            Area = Area.Top(-230, 640, 52, 30),
            Components = [new Image { Box = Looks.Inset }],
            Children =
            [
                new("Left") { Area = Area.Fill(7), Components = [timer] },
                new("Clock") { Area = Area.At(Align.Left, Align.Center, 96, 96), Components = [new Image { Sprite = Assets.Sprite("art/icon/clock.png") }] },
            ],
        },
        Looks.GoButton.Button("Continue", Area.Bottom(260, 660, 124), () => GamePlayManager.instance?.ExtraLifeUse()),
        Looks.QuietButton.Button("No thanks", Area.Bottom(110, 660, 104), () => GamePlayManager.instance?.CancleAdsShow()));

    /// <summary>How far the player has come, after a boss or at the end of a run.</summary>
    public static ResultView Result(string title, string icon, string next, params (string Name, string Icon, Action Click)[] ways)
    {
        var (score, stage) = (new Label(Looks.Number), new Label(Looks.Body with { Size = 48, Bold = true }));
        var best = new SceneObject("Best")
        {
            Area = Area.Top(-480, 560, 131),
            Components = [new Image { Sprite = Assets.Sprite("art/scene/ribbon.png") }],
            Children = [new("New best!") { Area = Area.Fill(0, 0, 0, 6), Components = [new Label(Looks.Body) { Text = "New best!", Size = 48, Color = Looks.Ink, Bold = true }] }],
        };
        var view = Over(title, 930,
        [
            Rays(),
            new("Icon") { Area = Area.Top(20, 220, 220), Components = [new Image { Sprite = Assets.Sprite($"art/icon/{icon}.png"), KeepsAspect = true }] },
            Looks.Title.Label(title, Area.Top(-165, 780, 90)),
            new("Score") { Area = Area.Top(-285, 780, 130), Components = [score] },
            new("Stage") { Area = Area.Top(-385, 780, 60), Components = [stage] },
            best,
            Looks.GoButton.Button(next, Area.Bottom(285, 660, 132), () => PlatformGameManager.Instance?.GameContinue()),
            .. ways.Select((way, i) => Looks.IconButton(way.Name, way.Icon, Area.Bottom(120, 130, 116, (i - (ways.Length - 1) / 2f) * 170), way.Click)),
        ]);
        return new(view, score, stage, best);
    }

    static SceneObject Rays() => new("Rays")
    {
        Area = Area.Top(20, 900, 900),
        Components = [new Image { Sprite = Assets.Sprite("art/scene/rays.png"), Color = Looks.Accent.WithAlpha(0.25f), TakesPointer = false }, new Turning()],
    };
}
