/*
 * Runs a battle from the search for an opponent to the result. Started runs Begin, which opens the
 * first dialog, waits for the cloud and the user data, and has ConfigureBattle fetch a battle and
 * load its level. The dialog then calls BeginBattle, and the game calls EndBattle, which sends the
 * score and raises BattleResultReceived. _battleConfig carries the battle from the first back end
 * call to the second, and _finishedBattle turns away a second ending. Exceptions in
 * ConfigureBattle and EndBattle go to HandleExceptionAndLeave, which leads back to the dashboard.
 */
namespace TovraSDK;

/// <summary>
/// Leads through one battle for the higher score: finds an opponent, lets the game be played, and tells who has won. Whatever fails
/// is told to the player and leads back to the dashboard.
/// </summary>
public sealed class BattleModeManager : Component
{
    const string kSTART_BATTLE_FUNCTION = "startBattle", kEND_BATTLE_FUNCTION = "endBattle";
    const string TryAgain = "Something has gone wrong! Please try again.";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<BattleModeManager>();

    /// <summary>
    /// Null from the start of ConfigureBattle until the back end has replied; EndBattle can't go on
    /// without it.
    /// </summary>
    BattleConfig? _battleConfig;
    bool _finishedBattle;

    /// <summary>
    /// The event is static and outlives the component, so a reset drops the subscribers of the last
    /// run. The empty delegate lets it be raised without a null check.
    /// </summary>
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
        log.LogVerbose("beginning the battle!");
        _gameController.StartGame();
    }

    /// <summary>Ends the battle with the score that the player has now; for the game, once its level is over.</summary>
    public async void EndBattle()
    {
        if (_finishedBattle)
        {
            log.LogError("already ended battle or waiting on results");
            return;
        }
        // Set before the first await, so a second call during the wait for the reply is turned
        // away. A failure doesn't clear it; ConfigureBattle does, for a new battle.
        _finishedBattle = true;
        try
        {
            // Thrown inside the try, so a missing battle ends in the alert instead of escaping
            // from an async void method.
            var battle = _battleConfig ?? throw new NullReferenceException("_battleConfig was not set!");
            var playerResult = _gameController.GetPlayerResult();
            // Comes before the call to the back end, so the player sees their own score while the
            // opponent's is still awaited.
            _postBattleDialogController?.Show(battle, playerResult);
            // Taken before the await, so the result is read against the user as they were when the
            // score was sent.
            var player = Auth.User.Snapshot();
            log.Log($"finishing battle '{battle.BattleId ?? "<null battle>"}...");
            var reply = await CloudFunctions.CallHttpsFunctionAsync(kEND_BATTLE_FUNCTION, new() { ["score"] = playerResult.TotalScore, ["battleId"] = battle.BattleId ?? "" });
            // The scene may have gone during the wait; then neither the dialog nor the subscribers
            // get the result.
            if (IsDestroyed) return;
            var result = BattleResult.From(player, reply, playerResult);
            log.Log($"results received, player {(result.DidWin ? "did" : "did not")} win battle");
            _postBattleDialogController?.SetBattleResult(result);
            log.LogVerbose("invoking battle result received event");
            // Raised last, when the dialog already has the result.
            BattleResultReceived(result);
        }
        catch (Exception e)
        {
            HandleExceptionAndLeave(e, "BMM:EndBattle()");
        }
    }

    protected override void Started() => Run(Begin());

    protected override void Destroyed() => log.LogVerbose("destroyed");

    IEnumerator<Wait> Begin()
    {
        log.LogVerbose("starting");
        _preBattleDialogController.Show();
        // Asked again until both hold, with no time limit; the dialog keeps showing that it is
        // searching, with its play button off.
        yield return Wait.Until(() => CloudManager.IsReady(forceCreation: true) && UserDataManager.IsCreated);
        yield return Wait.NextFrame;
        ConfigureBattle();
    }

    async void ConfigureBattle()
    {
        (_finishedBattle, _battleConfig) = (false, null);
        log.Log($"Creating new battle at time {Time.SinceStart}");
        try
        {
            _gameController.Initialize();
            var battle = BattleConfig.From(await CloudFunctions.CallHttpsFunctionAsync(kSTART_BATTLE_FUNCTION));
            if (IsDestroyed) return;
            // Stored before the level is loaded, so that a failure in LoadLevel is logged together
            // with the battle it concerns.
            _battleConfig = battle;
            log.Log($"creating new battle on level {battle.Level}: battle id {battle.BattleId ?? "<NULL>"}");
            _gameController.LoadLevel(battle.Level);
            // This enables the play button, so it has to follow LoadLevel; otherwise the player
            // could start a game that has no level yet.
            _preBattleDialogController.SetupUIForBattle(battle);
            log.LogVerbose("battle is ready to start");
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
        log.LogError($"{source}: battle config was: {_battleConfig?.ToString() ?? "<null>"}");
        // The way back hangs on the dismissal, so the message stays up until the player has closed
        // it.
        new Alert(title, message, cancelable: false).SetPositiveButton("Okay").SetOnDismiss(() => Run(ReturnToDashboard())).Show();
    }

    /// <summary>
    /// Tries the kinds of exception from the most specific to the general and logs each. A function
    /// exception whose code casts to 5 gives "Error Code F5"; a cloud exception gives its code
    /// without the F, which keeps the two apart.
    /// </summary>
    static (string Title, string Message) Explain(Exception exception, string source)
    {
        if (exception.TryGetException<FunctionException>(out var call))
        {
            log.LogError($"{source}: functions exception: {call.Code}, {call.Message}");
            return call.IsOffline() ? ("Network Error", "You must have a network connection to battle!") : ($"Error Code F{(int)call.Code}", TryAgain);
        }
        if (CloudUtil.TryGetCloudException(exception, out var cloud))
        {
            log.LogError($"{source}: {cloud.Code}, {cloud.Message}");
            return ($"Error Code {cloud.Code}", TryAgain);
        }
        log.Log(exception, source);
        return ("Something went wrong!", TryAgain);
    }

    IEnumerator<Wait> ReturnToDashboard()
    {
        log.Log("waiting to return to dashboard ...");
        // Leaving in the midst of a scene change would start a second one, so this waits until
        // loading is over.
        yield return Wait.While(() => SceneChecker.IsLoading);
        _gameController.ToDashboard();
    }
}
