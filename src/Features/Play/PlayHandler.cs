namespace TovraSDK;

/// <summary>
/// Stands between pressing Play and the start of a game: shows the ad, if there is one, and then announces that the game may
/// start, or that the player left the ad.
/// </summary>
public sealed class PlayHandler : SingleInstance<PlayHandler>
{
    const float LongestWait = 5;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PlayHandler>();

    IPlayHandlerConfiguration _handlerConfig = new DefaultConfig();
    Routine? _adTimeoutCor;

    static PlayHandler() => App.OnReset(() =>
    {
        PostAdWatch = OnDismissPopup = OnAdDismissed = OnAdCallbacksTimedOut = delegate { };
        WaitingForAdCallback = false;
    });

    /// <summary>Raised when the game may start.</summary>
    public static event Action PostAdWatch = delegate { };

    /// <summary>Raised when the player has closed the popup before the game.</summary>
    public static event Action OnDismissPopup = delegate { };

    /// <summary>Raised when the player has left the ad before its end.</summary>
    public static event Action OnAdDismissed = delegate { };

    /// <summary>Raised when an ad hasn't told in time how it ended.</summary>
    public static event Action OnAdCallbacksTimedOut = delegate { };

    /// <summary>Whether an ad is up that will tell how it ended.</summary>
    public static bool WaitingForAdCallback { get; private set; }

    /// <summary>What a game can decide about the ad before it.</summary>
    public interface IPlayHandlerConfiguration
    {
        /// <summary>Whether the game starts after a while when the ad doesn't tell how it ended.</summary>
        bool UseAdTimeout { get; }
    }

    /// <summary>The configuration of games that have none of their own.</summary>
    public sealed class DefaultConfig : IPlayHandlerConfiguration
    {
        public bool UseAdTimeout => true;
    }

    /// <summary>The popup before the game.</summary>
    public SceneObject? PlayPopup { get; init; }

    /// <summary>Whether the game's scene stays for the next game.</summary>
    public bool gameSceneIsReused { get; init; }

    /// <summary>The buttons that can be used again at each start of a game, where its scene stays.</summary>
    public IReadOnlyList<Button?> interactiveButtons { get; init; } = [];

    /// <summary>Leads from the dashboard to the game.</summary>
    public SceneLoader? Loader { get; init; }

    /// <summary>The buttons of the popup before the game.</summary>
    public IReadOnlyList<Button?> buttons { get; init; } = [];

    /// <summary>Whether <see cref="PostAdWatch"/> is also raised outside the game and the loading screen.</summary>
    public bool PostAdWatchFromDashboard { get; init; }

    /// <summary>Begins a game from where the player is.</summary>
    public void PrePlay()
    {
        Log.Info("PlayHandler: PrePlay()");
        if (SceneChecker.IsGameSceneActive) ShowAd();
        else if (!SceneChecker.IsDashboardActive) return;
        else if (Loader is not null) Loader.LoadSceneAsync();
        else Log.Error("PlayHandler: PrePlay() has no Loader attached!");
    }

    /// <summary>Shows the popup before the game.</summary>
    public void ShowPopup()
    {
        Log.Info("PlayHandler: ShowPopup()");
        if (PlayPopup is null)
        {
            Log.Error("PlayHandler: ShowPopup() doesn't have a PlayPopup!");
            return;
        }
        Log.Info("PlayHandler: Setting PlayPopup to active");
        PlayPopup.Active = true;
    }

    /// <summary>Closes the popup before the game.</summary>
    public void OnClosePopupButtonPressed()
    {
        Log.Info("PlayHandler: OnClosePopupButtonPressed()");
        OnDismissPopup();
        PlayPopup?.Active = false;
    }

    /// <summary>Called when the player wants to watch the ad and play.</summary>
    public void OnWatchAdButtonPressed()
    {
        Log.Info("PlayHandler: OnWatchAdButtonPressed()");
        log.LogEvent("ios_playagain", new AnalyticsParameter("ios_play_choice", 0));
        ToggleButtons(false);
        PrePlay();
    }

    /// <summary>Sets whether the popup's buttons can be used.</summary>
    public void ToggleButtons(bool active)
    {
        Log.Info($"PlayHandler: ToggleButtons({active})");
        foreach (var button in buttons) button?.Interactable = active;
    }

    /// <summary>Lets the buttons be used again that a game switches off.</summary>
    public void RestoreInteractiveButtons()
    {
        foreach (var button in interactiveButtons) button?.Interactable = true;
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        AdMediator.EnsureCreated();
        if (RootSingleton.LocateService<IPlayHandlerConfiguration>(out var own)) _handlerConfig = own;
    }

    protected override void Enabled()
    {
        ToggleButtons(true);
        if (gameSceneIsReused) PlatformGameManager.OnGameStart += RestoreInteractiveButtons;
    }

    protected override void Disabled()
    {
        if (gameSceneIsReused) PlatformGameManager.OnGameStart -= RestoreInteractiveButtons;
    }

    protected override void Started() => Run(TellStart());

    static IEnumerator<Wait> TellStart()
    {
        while (!CloudManager.IsReady(forceCreation: true)) yield return Wait.NextFrame;
        if (GameConfig.HasLevels) log.LogEvent("game_scene_start", new AnalyticsParameter("current_level", DisplayLevelManager.realLevel));
        else log.LogEvent("game_scene_start", new AnalyticsParameter("num_wins", Preferences.GetInt("NumWins")));
    }

    // The ad before a game, and the ways in which it can end.

    /// <summary>Shows the ad, if there is one; the game starts at its end, or at once.</summary>
    public void ShowAd()
    {
        Log.Info("PlayHandler: Call AdMediator to show ad.");
        ForgetAd();
        AdMediator.AdWatchComplete += OnAdWatchComplete;
        AdMediator.AdWatchDismissed += OnAdNotWatched;
        try
        {
            WaitingForAdCallback = AdMediator.Instance.ShowAd();
            Log.Info(WaitingForAdCallback ? "Ad show success." : "ad was not shown");
            if (WaitingForAdCallback && _handlerConfig.UseAdTimeout)
            {
                _adTimeoutCor?.Stop();
                _adTimeoutCor = Run(AdNotWatchedTimer());
            }
        }
        catch (Exception e)
        {
            Log.Error("PlayHandler: Exception while showing ad!");
            log.Log(e, "PlayHandler:ShowAd");
            WaitingForAdCallback = false;
        }
        if (WaitingForAdCallback) return;
        ForgetAd();
        PostAd();
    }

    /// <summary>Goes on as if the ad had been watched, since nothing tells how it ended.</summary>
    public void OnAdWatchTimedOut()
    {
        Log.Info("PlayHandler: OnAdWatchTimedOut()");
        OnAdWatchComplete();
    }

    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        ForgetAd();
    }

    void OnAdWatchComplete()
    {
        Log.Info("PlayHandler: OnAdWatchComplete()");
        ForgetAd();
        PostAd();
    }

    void OnAdNotWatched()
    {
        Log.Info("PlayHandler: OnAdNotWatched()");
        ForgetAd();
        PlatformGameManager.Instance?.GameStatus = PlatformGameState.Pause;
        OnAdDismissed();
    }

    void PostAd()
    {
        Log.Info("PlayHandler: PostAd()");
        _adTimeoutCor?.Stop();
        _adTimeoutCor = null;
        if (PostAdWatchFromDashboard || SceneChecker.IsLoadingActive || SceneChecker.IsGameSceneActive) PostAdWatch();
    }

    void ForgetAd()
    {
        WaitingForAdCallback = false;
        AdMediator.AdWatchComplete -= OnAdWatchComplete;
        AdMediator.AdWatchDismissed -= OnAdNotWatched;
    }

    // Counts in game time, which stands still while an ad covers the screen.
    IEnumerator<Wait> AdNotWatchedTimer()
    {
        var start = Time.Now;
        while (WaitingForAdCallback && Time.Now - start < LongestWait) yield return Wait.NextFrame;
        _adTimeoutCor = null;
        if (WaitingForAdCallback)
        {
            log.LogError($"AdNotWatchedTimer: Timed out waiting for ad dismiss event in {Time.Now - start:F2} s!");
            AppStatusPlugin.Instance.Listen(false);
            OnAdCallbacksTimedOut();
            OnAdWatchTimedOut();
        }
        else log.LogVerbose($"AdNotWatchedTimer: ad watch timer finished in {Time.Now - start:F2} s without timing out");
    }
}
