namespace TovraSDK;

// The parts of the overlay that the animation moves; all of them are set where the overlay is built.
public sealed partial class PointsAnimation
{
    /// <summary>The overlay in which the confetti falls.</summary>
    public required SceneObject Canvas { get; init; }

    /// <summary>Shows the panel with what was earned: "Points Animation - Appear [Default]" or "… [Multiplier]".</summary>
    public required Animator ownAnimator { get; init; }

    /// <summary>The panel with what was earned. It must have shrunk to nothing at the end, or no other level is ever shown.</summary>
    public required SceneObject PopupPanel { get; init; }

    /// <summary>Numbers side by side that roll past; the one named "Text - Points Earned" is what was earned.</summary>
    public SceneObject? PointsEarned_Slots { get; init; }

    /// <summary>Shows what was earned before it was multiplied.</summary>
    public required Label PreMultiplierPointsEarned { get; init; }

    /// <summary>Shows by how much the points are multiplied.</summary>
    public required Label MultiplierText { get; init; }

    /// <summary>Shows what was earned with the multiplier.</summary>
    public required Label PostMultiplierPointsEarned { get; init; }

    /// <summary>The display of the balance.</summary>
    public required SceneObject TotalPointsUI { get; init; }

    /// <summary>Lets the balance come in, with the switch "Slide", and leave.</summary>
    public required Animator TotalPointsAnim { get; init; }

    /// <summary>Lets the balance shine while it counts, with the switch "Shine".</summary>
    public Animator? PointEffectsAnim { get; init; }

    /// <summary>Shows the balance.</summary>
    public required Label NumPoints { get; init; }

    /// <summary>Shows what a game costs where that is fixed.</summary>
    public Label? PointsEarned { get; init; }

    /// <summary>How far the balance has come towards a cash-out.</summary>
    public required CashOutProgressDisplay CashOutProgress { get; init; }

    /// <summary>
    /// Shows whether the player can cash out, with the switch "CanCashOut"; "ReadyInstant" does so at once, "Bounce" once more.
    /// </summary>
    public required Animator canCashOutAnim { get; init; }

    /// <summary>Where the coins burst out.</summary>
    public required SceneObject ParticleSpawnPoint { get; init; }

    /// <summary>Where a word of praise appears.</summary>
    public required SceneObject TextUI { get; init; }

    /// <summary>How the result is celebrated, from the first level of celebration to the last.</summary>
    public IReadOnlyList<RewardTier> RewardTiers { get; init; } = [];

    /// <summary>For how many seconds the balance counts; each burst of coins brings its own time.</summary>
    public float AnimationTime { get; set; } = 0.6f;

    /// <summary>How many seconds longer a guest who can cash out sees the balance.</summary>
    public float extraDelayIfCanCashOutOnLimitedAccount { get; init; } = 3;

    /// <summary>Whether the balance is only there when it has something to show.</summary>
    public bool OffScreen { get; init; } = true;

    /// <summary>What a game costs where that is fixed.</summary>
    public int _pointsPerGame { get; init; }

    /// <summary>A level of celebration: the coins, a word of praise and confetti.</summary>
    public sealed record RewardTier(Template<RewardAnimation>? Explosion, Template? Text = null, Template? Confetti = null);
}
