namespace TovraSDK;

// What it moves; all of it is set where the overlay is built.
public sealed partial class PointsAnimation
{
    /// <summary>What the confetti falls over.</summary>
    public required SceneObject Canvas { get; init; }

    /// <summary>Shows the panel with what was earned: "Points Animation - Appear [Default]" or "… [Multiplier]".</summary>
    public required Animator ownAnimator { get; init; }

    /// <summary>That panel. It must have shrunk to nothing at the end, or no other level is ever shown.</summary>
    public required SceneObject PopupPanel { get; init; }

    /// <summary>Numbers side by side that roll past; the one named "Text - Points Earned" is what was earned.</summary>
    public SceneObject? PointsEarned_Slots { get; init; }

    /// <summary>What was earned before it was multiplied.</summary>
    public required Label PreMultiplierPointsEarned { get; init; }

    /// <summary>The multiplier.</summary>
    public required Label MultiplierText { get; init; }

    /// <summary>What was earned in the end.</summary>
    public required Label PostMultiplierPointsEarned { get; init; }

    /// <summary>The display of the balance.</summary>
    public required SceneObject TotalPointsUI { get; init; }

    /// <summary>Lets it come in ("Slide") and leave.</summary>
    public required Animator TotalPointsAnim { get; init; }

    /// <summary>Lets it shine ("Shine") while it counts.</summary>
    public Animator? PointEffectsAnim { get; init; }

    /// <summary>The balance.</summary>
    public required Label NumPoints { get; init; }

    /// <summary>What a game costs or earns where that is fixed.</summary>
    public Label? PointsEarned { get; init; }

    /// <summary>How far the balance has come towards a cash-out.</summary>
    public required CashOutProgressDisplay CashOutProgress { get; init; }

    /// <summary>Shows that the player can cash out: "CanCashOut", with "ReadyInstant" at once and with "Bounce" once more.</summary>
    public required Animator canCashOutAnim { get; init; }

    /// <summary>Where the coins burst out.</summary>
    public required SceneObject ParticleSpawnPoint { get; init; }

    /// <summary>Where a word of praise appears.</summary>
    public required SceneObject TextUI { get; init; }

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
