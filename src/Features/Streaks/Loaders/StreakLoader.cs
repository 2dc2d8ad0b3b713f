namespace TovraSDK;

/// <summary>
/// Brings a part of the streak into the scene as long as there is a player whose streak it can show. Coming and going wait for each
/// other, so that there is never more than one.
/// </summary>
public abstract class StreakLoader : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<StreakLoader>();
    readonly SemaphoreSlim _spawnSemaphore = new(1, 1);

    /// <summary>Whether the part comes by itself, as soon as it can.</summary>
    public bool spawnAutomatically { get; init; } = true;

    /// <summary>Whether the part goes when the player signs out.</summary>
    public bool despawnAutomatically { get; init; } = true;
    public bool requireAuthenticatedUser { get; init; } = true;

    /// <summary>Whether the part is there.</summary>
    public abstract bool Spawned { get; }

    bool CanSpawn => !requireAuthenticatedUser || Auth.User.IsAuthenticated;

    /// <summary>Makes the part.</summary>
    protected abstract Task DoSpawnAsync(UserRewardConfig userRewardConfig, CancellationToken cancellationToken);

    /// <summary>Removes the part at once.</summary>
    protected abstract void DoDespawn();

    /// <summary>Lets the part come, if it isn't there.</summary>
    public async void SpawnFireAndForget()
    {
        if (Spawned) return;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        var isMine = false;
        try
        {
            if (!CanSpawn) throw new InvalidOperationException("not allowed to spawn because user is not authenticated");
            await Task.Yield();
            await _spawnSemaphore.WaitAsync(token);
            isMine = true;
            var config = UserDataManager.Instance.UserRewardConfig ?? await UserDataManager.Instance.GetUserRewardConfig();
            if (Spawned) return;
            token.ThrowIfCancellationRequested();
            if ((config ?? await ConfigOnDashboard(token)) is { } known) await DoSpawnAsync(known, token);
        }
        catch (OperationCanceledException)
        {
            Log.Info($"Spawn cancelled: {GetType().FullName}");
        }
        catch (Exception e)
        {
            log.Log(e, "Spawn");
        }
        finally
        {
            if (isMine) _spawnSemaphore.Release();
        }
    }

    /// <summary>Lets the part go, if it is there; one that is just coming goes afterwards.</summary>
    public async void DespawnFireAndForget()
    {
        if (!Spawned) return;
        try
        {
            await _spawnSemaphore.WaitAsync();
            try
            {
                if (Spawned) DoDespawn();
            }
            finally
            {
                _spawnSemaphore.Release();
            }
        }
        catch (Exception e)
        {
            log.Log(e, "Despawn");
        }
    }

    /// <summary>Somebody else plays.</summary>
    public void OnAuthIdentityChanged(Auth.IProxyUser user)
    {
        if (!CanSpawn && Spawned)
        {
            if (despawnAutomatically) DespawnFireAndForget();
        }
        else if (!Spawned && spawnAutomatically && CanSpawn) SpawnFireAndForget();
    }

    protected override void Enabled()
    {
        if (!spawnAutomatically && !despawnAutomatically) return;
        Auth.IdentityChanged -= OnAuthIdentityChanged;
        Auth.IdentityChangedImmediate += OnAuthIdentityChanged;
        if (spawnAutomatically && CanSpawn) SpawnFireAndForget();
    }

    protected override void Destroyed()
    {
        Auth.IdentityChanged -= OnAuthIdentityChanged;
        if (Spawned) DespawnFireAndForget();
    }

    static async Task<UserRewardConfig?> ConfigOnDashboard(CancellationToken token)
    {
        log.LogError("StreakLoader: cannot spawn because urc is null");
        while (!SceneChecker.IsDashboardActive) await Task.Delay(TimeSpan.FromSeconds(1), App.Clock, token);
        return UserDataManager.Instance.UserRewardConfig;
    }
}
