/*
 * Opens the notification centre in answer to a notification, once the app has come far enough to
 * show it. HandleAction covers the screen with a blocking overlay and waits in turn for the cloud
 * connection, the user data, the first uncovered screen and the end of scene loading. Open then
 * loads the window and lets that race against a timeout and an early close. The winner decides
 * whether the window is shown, closed unseen or abandoned.
 */
namespace TovraSDK;

/// <summary>"openNotificationCenter": opens the notification centre on the message that the notification is about. A running game waits meanwhile.</summary>
public class OpenNotificationCenterHandler : NotificationActionHandler
{
    const string MessageKey = "mid";
    const float SizeInGame = 0.8f;

    static readonly TimeSpan loadTime = TimeSpan.FromMilliseconds(15000);
    static readonly ICustomLogger log = ULogPrefixer.Get<OpenNotificationCenterHandler>();

    /// <summary>Whether there is a screen over which the window can open.</summary>
    public static bool CanOpen => NotificationCenterPopups.CanPopUp || InGame;

    /// <summary>Whether the player is in the game.</summary>
    public static bool InGame => SceneChecker.IsInGameScene;

    public override string Action => "openNotificationCenter";

    public override async Task<bool> HandleAction(NotificationEventData data, EventArgs? args)
    {
        // Said before the dashboard is uncovered, or its own messages would open at the same time.
        if (data.Data?.Payload.ContainsKey(MessageKey) == true) NotificationCenterPopups.PushNotificationPopupAvailable = true;
        var blocker = BlockingOverlay.CreateBlockingOverlay(persistent: true);
        try
        {
            await CloudManager.WaitForReadyAsync(default, forceCreation: true);
            await Until(() => UserDataManager.IsCreated);
            await Until(() => LoadingHandler.HasFinishedFirstLoad);
            await Until(() => !SceneChecker.IsLoading);
            // Without data an empty payload goes on, so the message id is null and no particular
            // message is asked for.
            await Open(data.Data?.Payload ?? new Dictionary<string, string>(), blocker);
        }
        catch (Exception e)
        {
            log.Log(e, "OpenNotificationCenter:Handle");
        }
        finally
        {
            if (App.Running) await UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true);
            // Open normally destroys the overlay itself; this covers the ways out before that,
            // such as an exception during the waits.
            blocker.Alive()?.Destroy();
        }
        // Reached after a caught exception too, so a failed opening also answers true.
        return true;
    }

    static async Task Open(IReadOnlyDictionary<string, string> payload, SceneObject blocker)
    {
        var nc = NotificationCenterConfig.Retrieve()!.GetOrCreateNotificationCenter();
        var isClosed = false;
        nc.Closed += Note;
        var message = payload.GetValueOrDefault(MessageKey);
        log.Log($"popup message found with id {message}");
        await Until(() => CanOpen);
        blocker.Destroy();

        // Read once, so that size, header, pausing and resuming agree even if the scene changes
        // during the load.
        var inGame = InGame;
        var open = nc.OpenWithoutAnimation(payload, message, inGame ? SizeInGame : 1, hasHeader: !inGame, "push");
        if (inGame) PlatformGameManager.Instance?.GamePause();
        using var inTime = new CancellationTokenSource();
        // WhenAny doesn't rethrow, so a load that fails ends the race early and takes the same
        // branch below as one that exceeds the 15 seconds.
        await Task.WhenAny(open, Task.Delay(loadTime, App.Clock, inTime.Token), Until(() => isClosed));
        inTime.Cancel();
        nc.Closed -= Note;
        // Checked before the load's result: a window closed meanwhile isn't opened, even if its
        // load succeeded.
        if (isClosed)
        {
            log.Log("notification center was closed while busy, aborting open");
            if (!inGame) NotificationCenterPopups.Instance.CheckForMessagesFireAndForget(invokeEvent: false);
            else if (PlatformGameManager.Instance is { GameStatus: PlatformGameState.Pause } game) game.GamePlaying();
            return;
        }
        // The wait begins before the window is shown or closed, so that its closing can't be
        // missed.
        var closed = NotificationCenterPopups.Instance.WaitForPopupClose(nc, checkForMessages: !inGame, unpauseGame: inGame);
        if (open.IsCompletedSuccessfully)
        {
            log.Log("notification center loaded, opening");
            open.Result.Execute();
        }
        else
        {
            log.Log("notification center failed to load, aborting open");
            if (App.Running) log.LogError("timed out waiting for notification center to load");
            if (!nc.IsDestroyed) await nc.Close(); // Nobody else would close what isn't seen.
        }
        await closed;

        void Note() => isClosed = true;
    }

    static Task Until(Func<bool> condition) => Wait.Until(condition).AsTaskAsync();
}
