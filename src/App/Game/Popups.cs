using Pelmora.Menus;

namespace Pelmora.Game;

/// <summary>The popups of the game.</summary>
static class Popups
{
    const string Ribbon = "art/scene/ribbon.png";
    const float Width = 860, Inner = 680;

    /// <summary>All pictures but the icons.</summary>
    public static readonly string[] Pictures = [Ribbon, Rays.Picture];

    static readonly ButtonStyle main = Looks.GoButton with { Caption = Looks.GoButton.Caption with { Size = 54 } };

    /// <summary>
    /// A panel over the whole picture, as high as what is in it, one below the other. What lies below the popup can't be reached.
    /// </summary>
    public static SceneObject Over(string name, params SceneObject[] content)
    {
        var panel = new SceneObject("Panel")
        {
            Area = Area.Center(Width, 600, 0, 40),
            Components = [new Image { Box = Looks.Card }, new Column { Padding = new(60), Spacing = 28 }, new FitToContent()],
            Children = content,
        };
        return new(name)
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Looks.Below.WithAlpha(0.78f)) }, new PopIn { Panel = panel }],
            Children = [panel],
        };
    }

    /// <summary>The offer to go on after a clash, with the time that is left for it.</summary>
    public static SceneObject Offer(Image timer) => Over("Offer",
        Looks.Title.Label("Continue?", Row(100)),
        new("Timer")
        {
            Area = Row(96),
            Children =
            [
                new("Track")
                {
                    Area = Area.Fill(48, 22, 0, 22),
                    Components = [new Image { Box = Looks.Inset }],
                    Children = [new("Left") { Area = Area.Fill(7), Components = [timer] }],
                },
                new("Clock") { Area = Area.At(Align.Left, Align.Left, 96, 96), Components = [new Image { Sprite = Icons.Sprite("clock") }] },
            ],
        },
        main.Button("Continue", Row(132), () => GamePlayManager.instance?.ExtraLifeUse()),
        Looks.QuietButton.Button("No thanks", Row(104), () => GamePlayManager.instance?.CancleAdsShow()));

    /// <summary>How far the player has come, after a boss or at the end of a run.</summary>
    public static ResultView Result(string title, string icon, string next, params (string Icon, Action Click)[] ways)
    {
        var (score, stage) = (new Label(Looks.Number), new Label(Looks.Strong with { Size = 48 }));
        var paper = Confetti.Burst(40, (600, 1700));
        paper.PlaysAtOnce = true;
        var best = new SceneObject("Best")
        {
            Area = Area.Center(560, 131),
            Components = [new Image { Sprite = Assets.Sprite(Ribbon) }, paper],
            Children = [new("New best!") { Area = Area.Fill(0, 0, 0, 6), Components = [new Label(Looks.Strong) { Text = "New best!", Size = 48, Color = Looks.Ink }] }],
        };
        var view = Over(title,
        [
            .. Emblem(icon),
            new("Room") { Area = Row(40) },
            Looks.Title.Label(title, Row(90)),
            new("Score") { Area = Row(120), Components = [score] },
            new("Stage") { Area = Row(50), Components = [stage] },
            best,
            main.Button(next, Row(132), () => PlatformGameManager.Instance?.GameContinue()),
            new("Ways")
            {
                Area = Row(116),
                Components = [new Row { Spacing = 36 }],
                Children = [.. ways.Select(way => Icons.Button(way.Icon, Area.Center(130, 116), way.Click))],
            },
        ]);
        return new(view, score, stage, best);
    }

    /// <summary>A picture on the upper edge of the panel, in turning light.</summary>
    static SceneObject[] Emblem(string icon) =>
    [
        Rays.Build(Area.Top(20, 900, 900), Looks.Accent.WithAlpha(0.25f)),
        new("Icon")
        {
            Area = Area.Top(20, 220, 220),
            Components = [new Image { Sprite = Icons.Sprite(icon), KeepsAspect = true, TakesPointer = false }, new LayoutElement { Ignored = true }],
        },
    ];

    static Area Row(float height) => Area.Center(Inner, height);
}
