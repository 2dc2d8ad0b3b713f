using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Leads the player from one main screen to the next, behind clouds: covers the old one, asks it to end, loads the other, and
/// uncovers that when it says that it is ready. Its own scene comes and goes with each such move.
/// </summary>
public sealed class LoadingHandler : Component
{
    const string CloudsInState = "Animation - Cloud In - Legacy", CloudsOutState = "Animation - Cloud Out - Legacy";

    // The first pictures of a new screen take long, so they come before the clouds move.
    const int SlowPictures = 3;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LoadingHandler>();

    double _cloudsInStartTime;

    static LoadingHandler() => App.OnReset(() =>
    {
        (DestinationScene, IsFirstLoad) = ("", true);
        OnLoadingScreenTransitionOut = delegate { };
    });

    /// <summary>Raised when the clouds begin to leave; true when they uncover the first screen of this run.</summary>
    public static event Action<bool> OnLoadingScreenTransitionOut = delegate { };

    /// <summary>The scene to which the player is on the way; empty for none.</summary>
    public static string DestinationScene { get; set; } = "";

    /// <summary>Whether no screen has been uncovered yet.</summary>
    public static bool IsFirstLoad { get; set; } = true;

    /// <inheritdoc cref="RootSingleton.StartedInBootScene"/>
    public static bool StartedInBootScene { get => RootSingleton.StartedInBootScene; set => RootSingleton.StartedInBootScene = value; }

    /// <summary>Whether the player has seen a screen.</summary>
    public static bool HasFinishedFirstLoad => !IsFirstLoad;

    /// <summary>Loads the game.</summary>
    public required SceneLoader GameLoader { get; init; }

    /// <summary>Loads the dashboard.</summary>
    public required SceneLoader DashboardLoader { get; init; }

    /// <summary>Shows the ad before a game.</summary>
    public required PlayHandler playHandler { get; init; }

    /// <summary>What is seen before the first screen.</summary>
    public required SceneObject Background { get; init; }

    /// <summary>Moves the clouds.</summary>
    public required Animator CloudAnimation { get; init; }

    /// <summary>The clip in which the clouds cover the screen; the handler waits for as long as it takes.</summary>
    public required Timeline cloudsInClip { get; init; }

    /// <summary>The clip in which the clouds leave; the handler waits for as long as it takes.</summary>
    public required Timeline cloudsOutClip { get; init; }

    /// <summary>The loading screen.</summary>
    public required UIView view { get; init; }

    /// <summary>Keeps the clouds closed for a second, for whoever wants to look at them. Never for players.</summary>
    public bool _delayIsAfterTransitionIn { get; init; }

    /// <summary>
    /// Called when the clouds begin to come (true) or to leave; the second value tells whether that is for the first screen.
    /// </summary>
    public Action<bool, bool> LoadingScreenTransition { get; init; } = delegate { };

    float TimeLeftForCloudsIn => (float)Math.Max(0, _cloudsInStartTime + cloudsInClip.Length - Time.Now);

    protected override void Created()
    {
        var isFirst = IsFirstLoad && StartedInBootScene;
        Log.Info(isFirst ? "LoadingHandler: Show game splash" : "LoadingHandler: Show clouds in");
        Background.Active = isFirst;
        if (isFirst)
        {
            UserDataManager.EnsureCreated();
            AdMediator.EnsureCreated();
        }
        else CloudsIn(IsFirstLoad);
    }

    protected override void Enabled()
    {
        PlayHandler.PostAdWatch += AllowGameToStart;
        PlayHandler.OnAdDismissed += AdWasDismissed;
        PlatformGameManager.OnGameLoaded += StartPlay;
        GameEventMessage.Sent += OnMessage;
    }

    protected override void Disabled()
    {
        PlayHandler.PostAdWatch -= AllowGameToStart;
        PlayHandler.OnAdDismissed -= AdWasDismissed;
        PlatformGameManager.OnGameLoaded -= StartPlay;
        GameEventMessage.Sent -= OnMessage;
    }

    protected override void Started() => Run(WaitForBackEndAndTerms());

    void OnMessage(string message)
    {
        Log.Info($"LoadingHandler: OnMessage({message})");
        switch (message)
        {
            case Events.ON_DASHBOARD_UNLOADED:
                GameLoader.LoadSceneAsync();
                break;
            case Events.ON_UNLOAD_WIN_SCREEN or Events.ON_GAME_UNLOADED:
                DashboardLoader.LoadSceneAsync();
                break;
            case Events.ON_HIDE_LOADING_SCREEN:
                Run(HideLoadingScreen());
                break;
        }
    }

    void StartPlay()
    {
        Log.Info("LoadingHandler: StartPlay()");
        playHandler.ShowAd();
    }

    void AllowGameToStart()
    {
        log.Log("AllowGameToStart()");
        Run(HideLoadingScreen());
    }

    void AdWasDismissed()
    {
        if (SceneChecker.IsLoading) Run(StartLoading("dashboard"));
    }

    void CloudsIn(bool firstLoad)
    {
        if (CloudAnimation.Object.ActiveInScene)
        {
            _cloudsInStartTime = Time.Now;
            CloudAnimation.Play(CloudsInState);
        }
        LoadingScreenTransition(true, firstLoad);
    }

    void CloudsOut(bool firstLoad)
    {
        if (CloudAnimation.Object.ActiveInScene) CloudAnimation.Play(CloudsOutState);
        LoadingScreenTransition(false, firstLoad);
        OnLoadingScreenTransitionOut(firstLoad);
    }

    // The way from one screen to the next, in the order in which it happens.

    IEnumerator<Wait> WaitForBackEndAndTerms()
    {
        Log.Info("LoadingHandler: Wait for CloudManager...");
        while (!CloudManager.IsReady(forceCreation: true)) yield return Wait.NextFrame;
        Log.Info("LoadingHandler: CloudManager is ready!");
        if (!TermsAgreement.Instance.AreTermsAgreed) Log.Info("LoadingHandler: waiting for terms agreement");
        TermsAgreement.Instance.AgreedImmediate += LoadScene;
        AdMediator.EnsureCreated();
    }

    /// <summary>Decides where the player goes, and leads there.</summary>
    public void LoadScene()
    {
        if (!IsFirstLoad || !StartedInBootScene)
        {
            var isLeavingGame = SceneChecker.IsGameSceneActive || SceneChecker.IsWinScreenActive;
            Run(StartLoading(isLeavingGame ? "dashboard" : "game"));
        }
        else if (Prefs.IsFirstRun && !TestLoops.IsTestScenario)
        {
            log.Log("First run detected, taking user directly to game scene");
            GameLoader.LoadSceneAsync();
        }
        else
        {
            log.LogVerbose("First run not detected (first load only); taking user to dashboard");
            DashboardLoader.LoadSceneAsync();
        }
    }

    // The old screen answers when it is gone, and only then the new one is loaded.
    IEnumerator<Wait> StartLoading(string scene)
    {
        Log.Info($"LoadingHandler: StartLoading() {scene}");
        if (SceneChecker.SceneLoaded(scene)) yield break;
        DestinationScene = scene;
        yield return Wait.Seconds(TimeLeftForCloudsIn);
        if (scene == "game") GameEventMessage.Send(Events.ON_UNLOAD_DASHBOARD);
        else if (SceneChecker.IsGameSceneActive) GameEventMessage.Send(Events.ON_UNLOAD_GAME);
        else if (SceneChecker.IsWinScreenActive) GameEventMessage.Send(Events.ON_UNLOAD_WIN_SCREEN);
    }

    IEnumerator<Wait> HideLoadingScreen()
    {
        log.Log("HideLoadingScreen()");
        yield return Wait.Seconds(TimeLeftForCloudsIn);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive); // What the old screen leaves behind. Nobody sees how long it takes.
        for (var i = 0; i < SlowPictures; i++) yield return Wait.NextFrame;
        var reveal = IsFirstLoad && StartedInBootScene;
        if (reveal)
        {
            IsFirstLoad = false;
            CloudsIn(firstLoad: true);
            yield return Wait.Seconds(cloudsInClip.Length);
        }
        Background.Active = false;
        if (_delayIsAfterTransitionIn)
        {
            Log.Error("delay after transition in is set");
            yield return Wait.Seconds(1);
        }
        CloudsOut(reveal);
        yield return Wait.Seconds(cloudsOutClip.Length);
        if (view.Object.ActiveInScene) view.Hide();
        if (SceneChecker.GetScene("loading", out var loading))
        {
            log.Log("To Game => Unload loading screen");
            Scenes.Unload(loading);
            DestinationScene = "";
        }
        else Log.Error("loading scene is already unloaded");
    }
}
