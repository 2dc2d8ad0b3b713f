namespace TovraSDK;

/// <summary>Opens the streak window, and ends it when it is closed or a scene comes in which it has no place.</summary>
public sealed class StreakWindowLoader : StreakLoader
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<StreakWindowLoader>();
    Task<StreakWindow>? _streakWindowHandle;

    /// <summary>Raised when the window is asked for; it is followed by <see cref="onUnloading"/> also when none comes.</summary>
    public Signal onLoading { get; init; } = new();

    /// <summary>Raised when the window goes.</summary>
    public Signal onUnloading { get; init; } = new();

    /// <summary>Raised when the window is seen.</summary>
    public Signal onVisible { get; init; } = new();
    public required ComponentReference<StreakWindow> streakWindow { get; init; }

    /// <summary>The scenes that take the window away.</summary>
    public IReadOnlyList<string> excludedScenes { get; init; } = [];

    public override bool Spawned => _streakWindowHandle is not null;

    /// <summary>Opens the window.</summary>
    public void OpenStreakWindow() => SpawnFireAndForget();

    /// <inheritdoc cref="OpenStreakWindow"/>
    public void Spawn() => SpawnFireAndForget();

    protected override void Enabled()
    {
        base.Enabled();
        Scenes.Unloaded += OnSceneUnloaded;
    }

    protected override void Disabled() => Scenes.Unloaded -= OnSceneUnloaded;

    protected override async Task DoSpawnAsync(UserRewardConfig userRewardConfig, CancellationToken cancellationToken)
    {
        // The window is set up before anything in it runs.
        var holder = Object.Scene!.Add(new("Streak Window Inactive.Temp") { Active = false });
        try
        {
            onLoading.Raise();
            var window = await (_streakWindowHandle = AssetBundleHelper.InstantiateAsync(streakWindow, holder));
            cancellationToken.ThrowIfCancellationRequested();
            window.Object.Name = "Streak Window";
            window.Setup(Camera.Main, new(DoDespawn));
            window.Object.Active = true;
            window.Object.SetParent(null, keepWorld: false);
            log.LogEvent("entered_streak");
            onVisible.Raise();
            DespawnIfNoValidScene();
        }
        catch (Exception e)
        {
            DoDespawn(); // Or no window could be opened any more.
            if (e is OperationCanceledException) throw;
            log.LogError("failed to open streak window");
            log.Log(e, nameof(StreakWindowLoader));
        }
        finally
        {
            holder.Destroy();
        }
    }

    protected override void DoDespawn()
    {
        if (_streakWindowHandle is not { } handle) return;
        _streakWindowHandle = null;
        handle.ReleaseInstantiatedAsset();
        onUnloading.Raise();
    }

    void OnSceneUnloaded(Scene scene) => DespawnIfNoValidScene();

    void DespawnIfNoValidScene()
    {
        if (!Spawned || excludedScenes.FirstOrDefault(SceneChecker.SceneLoaded) is not { } scene) return;
        Log.Warning("despawn streak window - excluded scene " + scene);
        DespawnFireAndForget();
    }
}
