namespace TovraSDK;

/// <summary>The game's side of a battle: how it is set up, played, scored and left.</summary>
public abstract class GameController : Component
{
    /// <summary>Leads the battle; the game tells it when the level is over.</summary>
    public BattleModeManager? battleManager { get => field.Alive(); set; }

    /// <inheritdoc cref="ScoreSettings"/>
    public ScoreSettings scoreSettings { get; init; } = new();

    /// <summary>Gets ready for a new battle.</summary>
    public abstract void Initialize();

    /// <summary>Sets up the level of the battle; it waits for <see cref="StartGame"/>.</summary>
    public abstract void LoadLevel(int battleLevel);

    /// <summary>Lets the player play.</summary>
    public abstract void StartGame();

    /// <summary>Leaves the battle.</summary>
    public abstract void ToDashboard();

    /// <summary>What the player has reached.</summary>
    public abstract BattleResult.PlayerParameters GetPlayerResult();

    /// <summary>What counts how much in the game's own scoring.</summary>
    public sealed record ScoreSettings(int timeBonusMultiplier = 0, int moveBonusMultiplier = 0, int levelCompletionBonus = 0);
}
