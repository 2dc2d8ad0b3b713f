/*
 * Builds the scene tree of the display: the two buttons stand at its top level, and the rest hangs
 * under one group that lets the pointer through. The labels and stage icons are made along with
 * the Hud and only placed by Build, so whoever holds the Hud can write to them. Dot pairs each
 * icon with the StageMark that colours and scales it.
 */
namespace Pelmora.Game;

/// <summary>What is seen around the game while it is played. Only its buttons take the pointer: all else is room to throw in.</summary>
sealed class Hud
{
    const int Stages = GamePlayManager.StagesToBoss;

    public Label Score { get; } = new(Looks.Number with { Size = 84 }) { Text = "Score: 0" };

    public Label Stage { get; } = new(Looks.WallCaption with { Size = 40, Bold = true }) { Text = "Level: 1" };

    /// <summary>The icons of the stages up to the boss, who has a crown.</summary>
    public Image[] StagesToBoss { get; } = [.. Enumerable.Range(1, Stages).Select(stage => stage == Stages
        ? new Image { Sprite = Icons.Sprite("boss") }
        : new Image { Box = new(Color.White) { Radius = 100 }, Color = Looks.Accent })];

    /// <summary>
    /// The buttons look up the manager when they are clicked, not when they are built, so a click
    /// while there is none does nothing.
    /// </summary>
    public SceneObject Build() => new("Hud")
    {
        Area = Area.Fill(),
        Children =
        [
            Icons.Button("home", Area.Top(-84, 88, 88, -470), () => GamePlayManager.instance?.BackToHome()),
            Icons.Button("settings", Area.Top(-84, 88, 88, -370), () => GamePlayManager.instance?.SettingClick()),
            new("Display")
            {
                Area = Area.Fill(),
                Components = [new CanvasGroup { TakesPointer = false }],
                Children =
                [
                    RewardBar.Build(Area.Top(-84, 540, 56)),
                    Apples(),
                    new("Score") { Area = Area.Top(-200, 900, 100), Components = [Score, new PopWithText()] },
                    new("Stage") { Area = Area.Top(-270, 500, 50), Components = [Stage] },
                    .. StagesToBoss.Select((icon, i) => Dot(icon, i)),
                    KnivesLeft.Build(),
                ],
            },
        ],
    };

    static SceneObject Dot(Image icon, int place)
    {
        var isBoss = place == Stages - 1;
        var size = isBoss ? 64 : 28;
        // Icons are 60 apart with place 2 in the middle, so place 0 lies at -120. The boss's icon
        // reaches 18 further to each side; its extra 12 leaves a gap of 26 before it instead of
        // 14. StageMark counts from 1 and needs the Image on its own object.
        return new("Stage icon")
        {
            Area = Area.Top(-330, size, size, (place - 2) * 60 + (isBoss ? 12 : 0)),
            Components = [icon, new StageMark { Place = place + 1 }],
        };
    }

    static SceneObject Apples()
    {
        // GeneralFunction and the child "Number" must share this one label, or the count would be
        // written where nobody sees it.
        var number = new Label(Looks.Strong) { Align = Align.Left, SmallestSize = 24 };
        return new("Apples")
        {
            Area = Area.Top(-84, 200, 64, 410),
            Components = [new Image { Box = Looks.Inset }, new GeneralFunction { appleLbl = number }],
            Children =
            [
                Icons.Apples(Area.At(Align.Left, Align.Center, 76, 76, 34)),
                new("Number") { Area = Area.Fill(82, 6, 14, 6), Components = [number, new PopWithText()] },
            ],
        };
    }
}
