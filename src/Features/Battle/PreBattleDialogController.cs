namespace TovraSDK;

/// <summary>Shows who plays against whom, and lets the player begin once there is an opponent.</summary>
public class PreBattleDialogController : Component
{
    internal const string Searching = "Searching...";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PreBattleDialogController>();

    /// <summary>Leads the battle. Each of the two knows the other, so the scene sets it once both are made.</summary>
    public BattleModeManager? _battleManager { get => field.Alive(); set; }

    /// <summary>All that is shown and hidden.</summary>
    public required SceneObject _dialogRoot { get; init; }

    public required Label _playerName { get; init; }
    public required Label _opponentName { get; init; }
    public required Button _playButton { get; init; }

    /// <summary>Opens the dialog, without an opponent yet.</summary>
    public virtual void Show()
    {
        log.Log("setting player name");
        BattleUtil.ShowPlayerName(_playerName);
        SetOpponentName(Searching);
        _playButton.Interactable = false;
        _dialogRoot.Active = true;
    }

    /// <summary>Shows the opponent; now the player can begin.</summary>
    public virtual void SetupUIForBattle(BattleConfig battleConfig)
    {
        log.LogVerbose("setting up ui for battle");
        ArgumentNullException.ThrowIfNull(battleConfig);
        SetOpponentName(battleConfig.OpponentName);
        _playButton.Interactable = true;
    }

    /// <summary>The player begins.</summary>
    public virtual void OnPlayButtonPressed()
    {
        log.LogVerbose("play button pressed");
        Hide();
        _battleManager!.BeginBattle();
    }

    /// <summary>Closes the dialog.</summary>
    public void Hide() => _dialogRoot.Active = false;

    /// <summary>Writes the opponent's name.</summary>
    public void SetOpponentName(string? name) => _opponentName.Text = name ?? "";

    protected override void Started()
    {
        if (_battleManager is null) throw new InvalidOperationException($"The battle can't be played without a {nameof(_battleManager)}.");
    }
}
