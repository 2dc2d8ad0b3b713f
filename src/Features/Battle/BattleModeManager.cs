namespace TovraSDK;

/// <summary>
/// Leads through one battle for the higher score: finds an opponent, lets the game be played, and tells who has won. Whatever fails
/// is told to the player and leads back to the dashboard.
/// </summary>
public sealed class BattleModeManager : Component
{
    const string kSTART_BATTLE_FUNCTION = "startBattle", kEND_BATTLE_FUNCTION = "endBattle";
    const string TryAgain = "Something has gone wrong! Please try again.";

    BattleConfig? _battleConfig;
    bool _finishedBattle;


    static BattleModeManager() => App.OnReset(() => BattleResultReceived = delegate { });

    public delegate void BattleCompletedDelegate(BattleResult result);

    /// <summary>Raised once for each battle that has ended.</summary>
    public static event BattleCompletedDelegate BattleResultReceived = delegate { };

    public required GameController _gameController { get; init; }

    public required PreBattleDialogController _preBattleDialogController { get; init; }

    public PostBattleDialogController? _postBattleDialogController { get => field.Alive(); init; }

    /// <summary>Lets the player play; for the dialog before the battle.</summary>
    public void BeginBattle()
    {
        ULog.LogVerbose("beginning the battle!");
        _gameController.StartGame();
    }

    /// <summary>Ends the battle with the score that the player has now; for the game, once its level is over.</summary>
    public async void EndBattle()
    {
        if (_finishedBattle)
        {
            ULog.LogErrorTagged("already ended battle or waiting on results", nameof(EndBattle));
            return;
        }
        _finishedBattle = true;
        try
        {
            var battle = _battleConfig ?? throw new NullReferenceException("_battleConfig was not set!");
            var playerResult = _gameController.GetPlayerResult();
            _postBattleDialogController?.Show(battle, playerResult);
            var player = Auth.User.Snapshot();
            ULog.LogTagged($"finishing battle '{battle.BattleId ?? "<null battle>"}...", nameof(EndBattle));
            var reply = await CloudFunctions.CallHttpsFunctionAsync(kEND_BATTLE_FUNCTION, new() { ["score"] = playerResult.TotalScore, ["battleId"] = battle.BattleId ?? "" });
            if (IsDestroyed) return;
            var result = BattleResult.From(player, reply, playerResult);
            ULog.LogTagged($"results received, player {(result.DidWin ? "did" : "did not")} win battle", nameof(EndBattle));
            _postBattleDialogController?.SetBattleResult(result);
            ULog.LogVerbose("invoking battle result received event");
            BattleResultReceived(result);
        }
        catch (Exception e)
        {
            HandleExceptionAndLeave(e, "BMM:EndBattle()");
        }
    }

    /// <inheritdoc/>
    protected override void Started() => Run(Begin());

    /// <inheritdoc/>
    protected override void Destroyed() => ULog.LogVerbose("battle mode manager destroyed");

    IEnumerator<Wait> Begin()
    {
        ULog.LogTaggedVerbose("battle mode manager starting", nameof(Started));
        _preBattleDialogController.Show();
        yield return Wait.Until(() => CloudManager.IsReady(forceCreation: true) && UserDataManager.IsCreated);
        yield return Wait.NextFrame;
        ConfigureBattle();
    }

    async void ConfigureBattle()
    {
        (_finishedBattle, _battleConfig) = (false, null);
        ULog.LogTagged($"Creating new battle at time {Time.SinceStart}", nameof(ConfigureBattle));
        try
        {
            _gameController.Initialize();
            var battle = BattleConfig.From(await CloudFunctions.CallHttpsFunctionAsync(kSTART_BATTLE_FUNCTION));
            if (IsDestroyed) return;
            _battleConfig = battle;
            ULog.LogTagged($"creating new battle on level {battle.Level}: battle id {battle.BattleId ?? "<NULL>"}", nameof(ConfigureBattle));
            _gameController.LoadLevel(battle.Level);
            _preBattleDialogController.SetupUIForBattle(battle);
            ULog.LogVerbose("battle is ready to start");
        }
        catch (Exception e)
        {
            HandleExceptionAndLeave(e, "BMM:ConfigureBattle()");
        }
    }

    // What happens when a battle can't go on.

    void HandleExceptionAndLeave(Exception exception, string source)
    {
        if (IsDestroyed || exception.IsExit()) return;
        var (title, message) = Explain(exception, source);
        ULog.LogError($"{source}: battle config was: {_battleConfig?.ToString() ?? "<null>"}");
        new Alert(title, message, cancelable: false).SetPositiveButton("Okay", null, dismissOnClick: true).SetOnDismiss(() => Run(ReturnToDashboard())).Show();
    }

    static (string Title, string Message) Explain(Exception exception, string source)
    {
        if (exception.TryGetException<FunctionException>(out var call))
        {
            ULog.LogError($"{source}: functions exception: {call.Code}, {call.Message}");
            return call.IsOffline() ? ("Network Error", "You must have a network connection to battle!") : ($"Error Code F{(int)call.Code}", TryAgain);
        }
        if (CloudUtil.TryGetCloudException(exception, out var cloud))
        {
            ULog.LogError($"{source}: {cloud.Code}, {cloud.Message}");
            return ($"Error Code {cloud.Code}", TryAgain);
        }
        ULog.Log(exception, source);
        return ("Something went wrong!", TryAgain);
    }

    IEnumerator<Wait> ReturnToDashboard()
    {
        ULog.LogTagged("waiting to return to dashboard ...", nameof(ReturnToDashboard));
        yield return Wait.While(() => SceneChecker.IsLoading);
        _gameController.ToDashboard();
    }
}
