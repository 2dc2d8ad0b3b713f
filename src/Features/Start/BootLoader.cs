using System.Diagnostics;

namespace TovraSDK;

/// <summary>
/// Makes all services one after another, with room for frames between them, and goes on to the splash. A service that every start makes has its line
/// here.
/// </summary>
public sealed class BootLoader : Component
{
    /// <summary>The services in the order in which they lean on each other, and the frames that each is left alone.</summary>
    static readonly Service[] Services =
    [
        new(nameof(TermsAgreement), TermsAgreement.EnsureCreated, () => TermsAgreement.IsCreated),
        new(nameof(PrivacyManager), PrivacyManager.EnsureCreated, () => PrivacyManager.IsCreated),
        new(nameof(AndroidEngineLogProxy), AndroidEngineLogProxy.Initialize, () => false),
        new(nameof(ULog.QueuedLogMessages), ULog.QueuedLogMessages.EnsureCreated, () => ULog.QueuedLogMessages.IsCreated),
        new(nameof(UserTrackingManager), UserTrackingManager.EnsureCreated, () => UserTrackingManager.IsCreated, Frames: 2),
        new(nameof(CloudManager), CloudManager.EnsureCreated, () => CloudManager.IsCreated, Frames: 3),
        new(nameof(CheckNetworkHandler), CheckNetworkHandler.EnsureCreated, () => CheckNetworkHandler.IsCreated),
        new(nameof(UserDataManager), UserDataManager.EnsureCreated, () => UserDataManager.IsCreated),
        new(nameof(LocalNotificationScheduler), LocalNotificationScheduler.EnsureCreated, () => LocalNotificationScheduler.IsCreated),
        new(nameof(AdMediator), AdMediator.EnsureCreated, () => AdMediator.IsCreated, Frames: 3),
        new(nameof(NotificationEventManager), NotificationEventManager.EnsureCreated, () => NotificationEventManager.IsCreated),
        new(nameof(NotificationHandler), NotificationHandler.EnsureCreated, () => NotificationHandler.IsCreated),
        new(nameof(AttributionHandler), AttributionHandler.EnsureCreated, () => AttributionHandler.IsCreated),
        new(nameof(AssetBundleBootstrapper), AssetBundleBootstrapper.InitializeFireAndForget, () => false),
    ];

    SceneObject[] _bootSceneObjects = [];

    sealed record Service(string Name, Action Create, Func<bool> AlreadyExists, int Frames = 1);

    /// <summary>Raised after the first frame, for what has to come as early as can be but not in it.</summary>
    public Signal afterFirstFrameEvent { get; init; } = new();

    protected override void Created()
    {
        Log.On = TestLoops.IsTestScenario;
        if (!TestLoops.IsTestScenario) return;
        Log.Warning("BootLoader: running in a test scenario");
        RizizeZUZ.TaskExtensions.DebugTiming = true;
    }

    protected override void Started()
    {
        if (LoadingHandler.StartedInBootScene) Run(Boot());
    }

    IEnumerator<Wait> Boot()
    {
        _bootSceneObjects = [.. Object.Scene!.Roots];
        yield return Wait.NextFrame;
        afterFirstFrameEvent.Raise();
        yield return Wait.NextFrame;
        foreach (var service in Services) yield return Wait.For(Create(service));
        Log.Info($"BootLoader: [PERF] finished initializing after {Time.SinceStart:F2} s");

        var start = Time.SinceStart;
        var splash = Scenes.LoadAsync("splash", SceneMode.Added, activate: true);
        splash.Done += OnLoadSplashSceneCompleted;
        yield return splash;
        Log.Info($"BootLoader: [PERF] Splash scene loaded in {Time.SinceStart - start:F2} s");
    }

    IEnumerator<Wait> Create(Service service)
    {
        if (service.AlreadyExists())
        {
            Log.Error($"BootLoader: {service.Name} unexpectedly already exists - something else might have created it");
            yield break;
        }
        Log.Info($"BootLoader: initializing {service.Name} on frame {Time.Frame} [{Time.SinceStart:F2} s]");
        var watch = Stopwatch.StartNew(); // The frame's time stands still meanwhile.
        try
        {
            service.Create();
            Log.Info($"BootLoader: [PERF] initialized {service.Name} in {watch.ElapsedMilliseconds} ms");
        }
        catch (Exception e)
        {
            Log.Error($"BootLoader: Failed to initialize {service.Name}: {e}");
        }
        for (var i = 0; i < service.Frames; i++) yield return Wait.NextFrame;
    }

    // What a service has left in the boot scene must not end with it.
    void OnLoadSplashSceneCompleted()
    {
        var boot = Object.Scene!;
        foreach (var stray in boot.Roots.Except(_bootSceneObjects).ToArray())
        {
            Log.Error($"BootLoader: moving root game object from boot scene to splash scene: {stray.Name}");
            Scenes.Active.Add(stray);
        }
        Scenes.Unload(boot);
    }
}
