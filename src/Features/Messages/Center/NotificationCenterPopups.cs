using System.Globalization;

namespace TovraSDK;

/// <summary>Shows the messages that pop up by themselves, one after the other, when the player comes to the dashboard or goes on in the game.</summary>
[LinkedSingleton(typeof(NotificationEventManager))]
public sealed class NotificationCenterPopups : Singleton<NotificationCenterPopups, DefaultFactory<NotificationCenterPopups>>
{
    const float Size = 0.8f;

    static readonly ICustomLogger log = ULogPrefixer.Get<NotificationCenterPopups>();
    static readonly TimeSpan loadTime = TimeSpan.FromMilliseconds(30000);

    static bool _readyToPopUp;

    UserRewardConfig? lastChecked;
    bool isEventWanted;
    bool _isOpeningPopupMessage;

    static NotificationCenterPopups() => App.OnReset(() => (_readyToPopUp, PushNotificationPopupAvailable) = (false, false));

    /// <summary>Raised when the last message was closed, if somebody asked for that.</summary>
    public event Action AllPopUpsClosed = delegate { };

    /// <summary>Whether messages are on screen.</summary>
    public bool PopUpDisplayed { get; private set; }

    /// <summary>Whether the player has seen a screen over which messages can open.</summary>
    public static bool CanPopUp => _readyToPopUp;

    /// <summary>Whether a notification has led to a message: then none opens by itself any more when the player comes to the dashboard.</summary>
    public static bool PushNotificationPopupAvailable { get; set; }

    /// <summary>Shows the messages that wait, and then does something; at once when there are none.</summary>
    public static void ShowThen(Action next)
    {
        if (UserDataManager.IsCreated) Instance.CheckForMessagesFireAndForget(invokeEvent: true);
        if (!UserDataManager.IsCreated || !Instance.PopUpDisplayed)
        {
            next();
            return;
        }
        Instance.AllPopUpsClosed += Once;

        void Once()
        {
            Instance.AllPopUpsClosed -= Once;
            next();
        }
    }

    /// <summary>
    /// Shows the messages that wait. <see cref="PopUpDisplayed"/> then tells whether there are any, unless the rewards that name them aren't known yet.
    /// </summary>
    /// <param name="invokeEvent">Whether <see cref="AllPopUpsClosed"/> is to be raised at the end.</param>
    public async void CheckForMessagesFireAndForget(bool invokeEvent)
    {
        isEventWanted |= invokeEvent;
        try
        {
            // Without a browser nobody would see them, nor would the back end hear that they were seen.
            if (PopUpDisplayed || !UserDataManager.IsCreated || !WebPages.HasBrowser) return;
            var config = UserDataManager.Instance.UserRewardConfig ?? await WaitForConfig();
            // A message that was shown is gone only from the next rewards.
            if (PopUpDisplayed || config == lastChecked || !config.HasPopupMessages()) return;
            lastChecked = config;
            await Show(config.PopupMessages()!.Values);
        }
        catch (Exception e)
        {
            log.Log(e, nameof(CheckForMessagesFireAndForget));
        }
    }

    /// <summary>Ends when a notification centre is closed, or gone with its scene. Its window then has its usual looks again.</summary>
    /// <param name="nc">The notification centre.</param>
    /// <param name="checkForMessages">Whether the messages that wait come next.</param>
    /// <param name="unpauseGame">Whether a game that stands still goes on.</param>
    public async Task WaitForPopupClose(NotificationCenterManager nc, bool checkForMessages, bool unpauseGame)
    {
        log.Log("WaitForPopupClose()");
        var end = MainThread.Completion<bool>();
        nc.Closed += End;
        using (nc.Life.Register(End)) await end.Task;

        void End()
        {
            nc.Closed -= End;
            if (!end.TrySetResult(true) || nc.IsDestroyed) return;
            nc.ConfigureUI(Vector2.One, showHeader: true, showPopupCloseButton: false);
            if (unpauseGame && PlatformGameManager.Instance is { GameStatus: PlatformGameState.Pause } game) game.GamePlaying();
            if (checkForMessages) CheckForMessagesFireAndForget(invokeEvent: false);
        }
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (WasInitialized) PlatformGameManager.BeforeContinue = ShowThen;
    }

    protected override void Enabled()
    {
        LoadingHandler.OnLoadingScreenTransitionOut += OnScreenUncovered;
        if (!LoadingHandler.StartedInBootScene) OnScreenUncovered(true);
    }

    protected override void Disabled() => LoadingHandler.OnLoadingScreenTransitionOut -= OnScreenUncovered;

    void OnScreenUncovered(bool isFirst)
    {
        _readyToPopUp = true;
        if (!PushNotificationPopupAvailable && SceneChecker.IsInDashboard) CheckForMessagesFireAndForget(invokeEvent: false);
    }

    static async Task<UserRewardConfig> WaitForConfig()
    {
        log.LogWarning("no user reward config yet; waiting for it");
        var known = MainThread.Completion<UserRewardConfig>();
        UserDataManager.UserRewardConfigUpdated += Take;
        var config = await known.Task;
        log.LogWarning("finished waiting for user reward config");
        return config;

        void Take(UserRewardConfig? config)
        {
            if (config is null) return;
            UserDataManager.UserRewardConfigUpdated -= Take;
            known.TrySetResult(config);
        }
    }

    async Task Show(IEnumerable<object?> messages)
    {
        log.Log("CheckForMessages()");
        PopUpDisplayed = true;
        try
        {
            var nc = NotificationCenterConfig.Retrieve()!.GetOrCreateNotificationCenter();
            foreach (var message in messages)
            {
                if (Read(message) is not { MessageId: > 0 } popup) continue;
                OpenPopUpMessageFireAndForget(popup);
                await WaitForPopupClose(nc, checkForMessages: false, unpauseGame: false);
                await Task.Yield();
                // First the player sees what the message has brought, or all messages again when that was nothing.
                await Wait.Until(() => nc.IsDestroyed || !nc.IsActing && !nc.IsNotificationCenterVisible()).AsTaskAsync();
                if (nc.IsDestroyed || !WebPages.HasBrowser) break;
            }
        }
        finally
        {
            PopUpDisplayed = false;
            var tell = isEventWanted;
            isEventWanted = false;
            if (tell) AllPopUpsClosed();
        }
    }

    static PopUpMessage? Read(object? message)
    {
        try
        {
            return message is IReadOnlyDictionary<string, object?> values ? new(values.Int("mid"), values.Text("type")) : null;
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException)
        {
            log.LogWarning($"popup message can't be read: {e.Message}");
            return null;
        }
    }

    // How a single message opens.

    /// <summary>A message that pops up by itself.</summary>
    public readonly record struct PopUpMessage(int MessageId, string? MessageType);

    /// <summary>Opens a message in a smaller window. One that takes too long is closed again.</summary>
    public async void OpenPopUpMessageFireAndForget(PopUpMessage message)
    {
        if (_isOpeningPopupMessage) return;
        if (message.MessageId < 0)
        {
            log.LogError($"popup message id '{message.MessageId}' is invalid");
            return;
        }
        _isOpeningPopupMessage = true;
        try
        {
            var nc = NotificationCenterConfig.Retrieve()!.GetOrCreateNotificationCenter();
            var isClosed = false;
            nc.Closed += Note;
            log.Log($"popup message found with id {message.MessageId}");
            var id = message.MessageId.ToString(CultureInfo.InvariantCulture);
            var query = new Dictionary<string, string> { ["action"] = "ncPopupDeepLink", ["mid"] = id, ["popupSeen"] = "true", ["type"] = message.MessageType ?? "" };
            var open = nc.OpenWithoutAnimation(query, id, Size, hasHeader: false, "popup");
            using var inTime = new CancellationTokenSource();
            await Task.WhenAny(open, Task.Delay(loadTime, App.Clock, inTime.Token));
            inTime.Cancel();
            if (isClosed || nc.IsDestroyed) return;
            nc.Closed -= Note;
            if (open.IsCompletedSuccessfully && WebPages.HasBrowser)
            {
                log.Log("popup message opened");
                open.Result.Execute();
                return;
            }
            log.LogWarning(WebPages.HasBrowser ? "popup message timed out" : "popup message needs a browser, and the one that was found doesn't work");
            await nc.Close(); // Whoever waits for it goes on.

            void Note()
            {
                nc.Closed -= Note;
                _isOpeningPopupMessage = false;
                isClosed = true;
            }
        }
        catch (Exception e)
        {
            log.Log(e, "NotificationCenterPopups:popup");
        }
        finally
        {
            _isOpeningPopupMessage = false;
        }
    }
}
