namespace Pelmora.Game;

/// <summary>The popups of the game.</summary>
static class Popups
{
    /// <summary>The files of all pictures in the popups but the icons.</summary>
    public static readonly string[] Pictures = [.. BestRibbon.Pictures, Rays.Picture];

    static readonly ButtonStyle main = Looks.GoButton with { Caption = Looks.GoButton.Caption with { Size = 54 } };

    /// <summary>A popup that comes while knives are thrown, under a <see cref="Shield"/>.</summary>
    static SceneObject Amid(string name, params SceneObject[] content)
    {
        var popup = Popup.Over(name, content);
        popup.Add(Shield.Build());
        return popup;
    }

    /// <summary>The offer to go on after a clash, with the time that is left for it.</summary>
    public static SceneObject Offer(Image timer) => Amid("Offer",
        Looks.Title.Label("Continue?", Popup.Line(100)),
        Looks.Body.Label("Your knife hit another one.", Popup.Line(44)),
        new("Timer")
        {
            Area = Popup.Line(96),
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
        main.Button("Continue", Popup.Line(132), () => GamePlayManager.instance?.ExtraLifeUse()).OnEnter(),
        Looks.QuietButton.Button("No thanks", Popup.Line(104), () => GamePlayManager.instance?.CancleAdsShow()).OnEscape());

    /// <summary>The popup that tells how far the player has come, after a boss or at the end of a run.</summary>
    public static ResultView Result(string title, string icon, string next, Action home, params (string Icon, Action Click)[] ways)
    {
        var (score, stage) = (new Label(Looks.Number), new Label(Looks.Strong with { Size = 48 }));
        var best = BestRibbon.Build();
        var view = Amid(title,
        [
            .. Emblem(icon),
            Popup.Room(40),
            Looks.Title.Label(title, Popup.Line(90)),
            new("Score") { Area = Popup.Line(120), Components = [score] },
            new("Stage") { Area = Popup.Line(50), Components = [stage] },
            best,
            main.Button(next, Popup.Line(132), () => PlatformGameManager.Instance?.GameContinue()).OnEnter(),
            new("Ways")
            {
                Area = Popup.Line(116),
                Components = [new Row { Spacing = 36 }],
                Children = [Way("home", home).OnEscape(), .. ways.Select(way => Way(way.Icon, way.Click))],
            },
        ]);
        return new(view, score, stage, best);
    }

    static SceneObject Way(string icon, Action click) => Icons.Button(icon, Area.Center(130, 116), click);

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
}
