namespace Velkard;

// What the scene gives the manager.
public sealed partial class GamePlayManager
{
    const int StagesToBoss = 5;
    const float Rise = 2, RiseTime = 0.1f;

    /// <summary>The targets of the stages between the bosses, by stage; at least 49.</summary>
    public required IReadOnlyList<Template<Circle>> circleTemplates { get; init; }

    /// <summary>What the targets between the bosses can look like.</summary>
    public required IReadOnlyList<Foods> foods { get; init; }

    /// <summary>The bosses, in an order that every scene draws anew.</summary>
    public required Bosses[] BossTemplates { get; init; }

    /// <summary>Where the target is.</summary>
    public required SceneObject circleSpawnPoint { get; init; }

    /// <summary>Where the next knife waits; it is a child of this object until it sticks or is gone.</summary>
    public required SceneObject KnifeSpawnPoint { get; init; }

    /// <summary>The knife for players who have chosen none.</summary>
    public required Template<Knife> knifeTemplate { get; init; }

    /// <summary>The height of a knife as a part of the picture's height.</summary>
    public float knifeHeightByScreen { get; init; } = 0.1f;

    /// <summary>The apple on the rim of targets.</summary>
    public required Template<Apple> AppleTemplate { get; init; }

    /// <summary>Shows the score.</summary>
    public required Label lblScore { get; init; }

    /// <summary>Shows the stage.</summary>
    public required Label lblStage { get; init; }

    /// <summary>The icons of the stages up to the next boss.</summary>
    public required IReadOnlyList<Image> stageIcons { get; init; }

    /// <summary>The colour of the icon of a stage that was reached.</summary>
    public Color stageIconActiveColor { get; init; } = Color.White;

    /// <summary>The colour of the icon of a stage that is still ahead.</summary>
    public Color stageIconNormalColor { get; init; } = Color.Black;

    /// <summary>What announces a boss.</summary>
    public required SceneObject bossFightStart { get; init; }

    /// <summary>The sounds that announce a boss; the last of several is never drawn.</summary>
    public IReadOnlyList<SoundClip> bossFightStartSounds { get; init; } = [];

    /// <summary>The offer to go on after the first failure.</summary>
    public required SceneObject adsShowView { get; init; }

    /// <summary>Shows how long the offer to go on still stands.</summary>
    public required Image adTimerImage { get; init; }

    /// <summary>The popup after a beaten boss.</summary>
    public required ResultView continueView { get; init; }

    /// <summary>The popup at the end of a run.</summary>
    public required ResultView gameOverView { get; init; }

    /// <summary>For developers: begins every run at <see cref="cLevel"/>.</summary>
    public bool isDebug { get; init; }

    /// <summary>The stage at which a run for developers begins.</summary>
    public int cLevel { get; init; } = 1;
}
