namespace TovraSDK;

// What it moves; all of it is set where the overlay is built.
public sealed partial class PointsAnimation
{
    /// <summary>What the confetti falls over.</summary>
    public SceneObject Canvas { get; init; } = null!;

    /// <summary>Shows the panel with what was earned: "Points Animation - Appear [Default]" or "… [Multiplier]".</summary>
    public Animator ownAnimator { get; init; } = null!;

    /// <summary>That panel. It must have shrunk to nothing at the end, or no other level is ever shown.</summary>
    public SceneObject PopupPanel { get; init; } = null!;

    /// <summary>Numbers side by side that roll past; the one named "Text - Points Earned" is what was earned.</summary>
    public SceneObject? PointsEarned_Slots { get; init; }

    /// <summary>What was earned before it was multiplied.</summary>
    public Label PreMultiplierPointsEarned { get; init; } = null!;

    /// <summary>The multiplier.</summary>
    public Label MultiplierText { get; init; } = null!;

    /// <summary>What was earned in the end.</summary>
    public Label PostMultiplierPointsEarned { get; init; } = null!;

    /// <summary>The display of the balance.</summary>
    public SceneObject TotalPointsUI { get; init; } = null!;

    /// <summary>Lets it come in ("Slide") and leave.</summary>
    public Animator TotalPointsAnim { get; init; } = null!;

    /// <summary>Lets it shine ("Shine") while it counts.</summary>
    public Animator? PointEffectsAnim { get; init; }

    /// <summary>The balance.</summary>
    public Label NumPoints { get; init; } = null!;

    /// <summary>What a game costs or earns where that is fixed.</summary>
    public Label? PointsEarned { get; init; }

    /// <summary>How far the balance has come towards a cash-out.</summary>
    public CashOutProgressDisplay CashOutProgress { get; init; } = null!;

    /// <summary>Shows that the player can cash out: "CanCashOut", with "ReadyInstant" at once and with "Bounce" once more.</summary>
    public Animator canCashOutAnim { get; init; } = null!;

    /// <summary>Where the coins burst out.</summary>
    public SceneObject ParticleSpawnPoint { get; init; } = null!;

    /// <summary>Where a word of praise appears.</summary>
    public SceneObject TextUI { get; init; } = null!;

    /// <summary>How the result is celebrated, from the first level of celebration to the last.</summary>
    public IReadOnlyList<RewardTier> RewardTiers { get; init; } = [];

    /// <summary>For how long the balance counts; each burst of coins brings its own time.</summary>
    public float AnimationTime { get; set; } = 0.6f;

    /// <summary>How much longer a guest who can cash out sees the balance.</summary>
    public float extraDelayIfCanCashOutOnLimitedAccount { get; init; } = 3;

    /// <summary>Whether the balance is only there when it has something to show.</summary>
    public bool OffScreen { get; init; } = true;

    /// <summary>What a game costs where that is fixed.</summary>
    public int _pointsPerGame { get; init; }

    /// <summary>A level of celebration: the coins, a word of praise and confetti.</summary>
    public sealed record RewardTier(Template<RewardAnimation>? Explosion, Template? Text = null, Template? Confetti = null);
}
