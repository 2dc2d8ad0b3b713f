namespace TovraSDK;

/// <summary>Puts the panel with the streak points on the dashboard; a press on it opens the streak window.</summary>
public sealed class DashboardPanelLoader : StreakLoader
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<DashboardPanelLoader>();
    Task<StreakPointPanelDisplay>? _streakDashboardHandle;

    /// <summary>Where the panel comes; it is the first there.</summary>
    public required SceneObject dashboardRightBar { get; init; }
    public required StreakWindowLoader windowLoader { get; init; }
    public required ComponentReference<StreakPointPanelDisplay> streakDashboardDisplay { get; init; }

    public override bool Spawned => _streakDashboardHandle is not null;

    /// <summary>Says whether the panel can be pressed.</summary>
    public void AllowPanelToBeTapped(bool tf)
    {
        if (_streakDashboardHandle is { IsCompletedSuccessfully: true, Result: var panel }) panel.Interactable = tf;
    }

    /// <summary>Opens the streak window.</summary>
    public void OnButtonPressed() => windowLoader.SpawnFireAndForget();

    /// <summary>Whoever comes back to the dashboard finds the panel again: its animator has forgotten meanwhile that it was shown.</summary>
    protected override void Enabled()
    {
        base.Enabled();
        if (_streakDashboardHandle is { IsCompletedSuccessfully: true, Result: var panel }) panel.ShowInstantly();
    }

    protected override async Task DoSpawnAsync(UserRewardConfig userRewardConfig, CancellationToken cancellationToken)
    {
        if (Spawned) return;
        try
        {
            var panel = await (_streakDashboardHandle = AssetBundleHelper.InstantiateAsync(streakDashboardDisplay, dashboardRightBar));
            cancellationToken.ThrowIfCancellationRequested();
            panel.Object.Name = "Streak Dashboard Panel Display";
            panel.Object.Place = 0;
            panel.Object.Active = false;
            panel.Setup(userRewardConfig, new Command(OnButtonPressed));
            panel.Object.Active = true;
            panel.ShowInstantly();
        }
        catch (Exception e)
        {
            DoDespawn();
            if (e is OperationCanceledException) throw;
            log.Log(new InvalidOperationException("failed to load streak dashboard display", e), nameof(DoSpawnAsync));
        }
    }

    protected override void DoDespawn()
    {
        _streakDashboardHandle.ReleaseInstantiatedAsset();
        _streakDashboardHandle = null;
    }
}
