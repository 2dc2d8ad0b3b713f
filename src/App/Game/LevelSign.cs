namespace Pelmora.Game;

/// <summary>
/// Tells of the next stage while nothing else is to be seen: once the target has burst, "Level 2" springs into its light, and flies up
/// into the line that tells the stage as the next target comes. A boss has a banner of his own.
/// </summary>
sealed class LevelSign : Component
{
    const float Begin = 0.75f, Springing = 0.35f, Rest = 0.55f, Flight = 0.3f, Size = 200;

    bool wasCleared;

    /// <summary>Shows the stage that is played.</summary>
    public required Label Line { get; init; }

    /// <summary>Builds the sign, which lies at the height of the light.</summary>
    public static SceneObject Build(Vector2 light, Label line)
    {
        var text = new Label(Looks.Number with { Size = Size, OutlineWidth = 20, Outline = Looks.Ink });
        return new("Level sign")
        {
            Area = Area.At(light, Align.Center, 1080, 280),
            Components = [new CanvasGroup { TakesPointer = false }, new LevelSign { Line = line }],
            Children = [new("Text") { Active = false, Area = Area.Fill(), Components = [text] }],
        };
    }

    protected override void Step()
    {
        var isCleared = GamePlayManager.instance?.IsCleared == true;
        if (isCleared && !wasCleared && GameManager.Stage % GamePlayManager.StagesToBoss is > 0 and < GamePlayManager.StagesToBoss - 1) Announce(GameManager.Stage + 1);
        wasCleared = isCleared;
    }

    void Announce(int stage)
    {
        var (text, line) = (Object.Children[0], Line.Object);
        text.Get<Label>()!.Text = $"Level {stage}";
        text.Area!.Position = default;
        new Timeline().Wait(Begin)
            .Then(() => SoundManager.instance?.PlaySingle(Sounds.NextLevel, 1)).Then(text.SwitchTo(true))
            .Then(text.ScaleTo(1, Springing, Ease.OutBack, from: 0).At(0, line.FadeTo(0, Springing))).Wait(Rest)
            .Then(text.MoveTo(line.Position, Flight, Ease.InCubic, world: true).At(0, text.ScaleTo(Line.Size / Size, Flight, Ease.InCubic)))
            .Then(text.SwitchTo(false)).Then(line.FadeTo(1, 0)).Then(line.PunchScale(new(0.35f), 0.3f, vibrato: 1))
            .Play();
    }
}
