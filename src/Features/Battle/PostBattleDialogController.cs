/*
 * Fills the dialog after a battle in two steps. Show writes the player's own score while the back
 * end is still working, and SetBattleResult adds the opponent and the winner and brings up the
 * play button. Wait switches between these two states. Disabled puts the waiting state back, and
 * Show relies on that, since it doesn't touch the spinners or the winner marks itself.
 */
namespace TovraSDK;

/// <summary>Shows the player's score at once, and the opponent's and who has won as soon as the back end tells.</summary>
public abstract class PostBattleDialogController : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PostBattleDialogController>();

    /// <summary>All that is shown and hidden.</summary>
    public required SceneObject _dialogRoot { get; init; }

    /// <summary>
    /// The two spinners are on exactly while _opponentPanel and _playButtonContainer are off;
    /// change them through Wait to keep it so.
    /// </summary>
    public required SceneObject _opponentSpinner { get; init; }
    public required SceneObject _playButtonContainerSpinner { get; init; }
    public required SceneObject _playButtonContainer { get; init; }
    public required SceneObject _playerWins { get; init; }
    public required SceneObject _opponentWins { get; init; }

    public required Label _playerName { get; init; }
    public required Label _playerScore { get; init; }
    public required Label _playerTotalScore { get; init; }
    public required Label _levelCompletionBonus { get; init; }

    public required Label _timeBonus { get; init; }
    public required SceneObject _timeBonusContainer { get; init; }
    public required Label _moveBonus { get; init; }
    public required SceneObject _moveBonusContainer { get; init; }
    public required SceneObject _levelComplete { get; init; }
    public required SceneObject _levelIncomplete { get; init; }

    public required SceneObject _opponentPanel { get; init; }
    public required Label _opponentName { get; init; }
    public required Label _opponentScore { get; init; }

    /// <summary>Opens the dialog with what the player has reached.</summary>
    public virtual void Show(BattleConfig config, BattleResult.PlayerParameters playerParameters)
    {
        // The name is known from the start of the battle, so it can stand here before the score
        // does; SetBattleResult writes it again from the reply.
        _opponentName.Text = config.OpponentName ?? "";
        _playerScore.Text = $"{playerParameters.BaseScore}";
        _playerTotalScore.Text = $"{playerParameters.TotalScore}";
        _levelCompletionBonus.Text = $"{playerParameters.LevelCompletionBonus}";
        _timeBonus.Text = $"{playerParameters.TimeBonusScore}";
        _moveBonus.Text = $"{playerParameters.MoveBonusScore}";
        _levelComplete.Active = playerParameters.CompletedLevel;
        _levelIncomplete.Active = !playerParameters.CompletedLevel;
        // The bonus texts are written in any case; these flags decide whether the player sees
        // them, so a bonus of 0 can be shown or hidden.
        _timeBonusContainer.Active = playerParameters.ShowTimeBonus;
        _moveBonusContainer.Active = playerParameters.ShowMoveBonus;
        // Comes last, so the dialog appears already filled and not with the values of an earlier
        // battle.
        _dialogRoot.Active = true;
    }

    /// <summary>Shows how the opponent did, and the way on.</summary>
    public virtual void SetBattleResult(BattleResult result)
    {
        log.LogVerbose("setting battle results");
        // Checked before anything changes, so a null result leaves the dialog waiting.
        ArgumentNullException.ThrowIfNull(result);
        _opponentName.Text = result.OpponentName ?? "";
        _opponentScore.Text = $"{result.OpponentScore}";
        Wait(false);
        // The scores aren't compared here: at 300 against 300 DidWin alone decides, and false
        // marks the opponent as the winner.
        _playerWins.Active = result.DidWin;
        _opponentWins.Active = !result.DidWin;
    }

    protected override void Disabled()
    {
        Wait(true);
        _playerWins.Active = _opponentWins.Active = false;
        // Show doesn't write the player's name; the label gets it from here, some time later, as
        // the name is fetched asynchronously.
        BattleUtil.ShowPlayerName(_playerName);
        _opponentName.Text = PreBattleDialogController.Searching;
    }

    /// <summary>
    /// True shows both spinners and hides the opponent's panel and the play button, so the player
    /// can't go on before the result is there; false does the reverse.
    /// </summary>
    void Wait(bool waits)
    {
        _opponentSpinner.Active = _playButtonContainerSpinner.Active = waits;
        _opponentPanel.Active = _playButtonContainer.Active = !waits;
    }
}
