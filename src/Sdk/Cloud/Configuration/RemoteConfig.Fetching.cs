namespace TovraSDK;

// How the values are fetched.
public sealed partial class RemoteConfig
{
    const string VersionKey = "lastApplicationVersion";
    const ConfigureAwaitOptions EndOnly = ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext;

    Auth.UserSnapshot? inFlightUser;

    static bool IsConnected => !CheckNetworkHandler.IsCreated || CheckNetworkHandler.Instance.IsConnected;

    async Task FetchDataAsync()
    {
        CloudManager.EnsureCreated();
        await Auth.WaitForReadyAsync(Life);
        if (inFlightUser is not null && Auth.User.IsSame(inFlightUser))
        {
            Log.Info("RemoteConfig: FetchDataAsync() - Already fetching data, skipping...");
            return;
        }
        var user = inFlightUser = Auth.User.Snapshot();
        try
        {
            log.Log("FetchDataAsync() - Fetching data...");
            IsUpdatedVersion |= Preferences.GetText(VersionKey) != App.Version;
            Preferences.SetText(VersionKey, App.Version);
            State = "fetching_data";
            var age = App.IsDebugBuild || IsUpdatedVersion ? TimeSpan.Zero : HostedSettings.UsualCacheExpiration;
            var fetch = TaskUtil.CreateRetryableTask(() => HostedSettings.FetchAsync(age).MeasureTime("fetch remote config"), nameof(FetchDataAsync), 5, Life,
                onAttemptFailed: HandleAttemptFailed,
                onRetriesExhausted: _ => HandleAllFailed());
            await fetch.ConfigureAwait(EndOnly);
            if (!Auth.User.IsSame(inFlightUser)) throw new InvalidOperationException("user changed while fetching data");
            FetchComplete(fetch);
        }
        catch (Exception e)
        {
            log.Log(e, "RemoteConfig::FetchDataAsync");
        }
        finally
        {
            // Somebody else may have signed in meanwhile, and then this is another's.
            if (ReferenceEquals(inFlightUser, user)) inFlightUser = null;
        }
    }

    void FetchComplete(Task fetch)
    {
        (State, var how) = fetch switch
        {
            { IsCanceled: true } => ("fetch_canceled", "Fetch canceled."),
            { IsFaulted: true } => ("fetch_faulted", "Fetch encountered an error. Timespan may not be done."),
            _ => ("fetch_complete", "Fetch completed successfully!"),
        };
        log.Log($"FetchComplete() - {how}");
        try
        {
            Take(HostedSettings.LastFetch);
        }
        finally
        {
            // One value that can't be read must not keep everybody from playing.
            log.Log("Remote Config is ready!");
            IsServerRemoteConfigInitialized = true;
            State = "ready";
            if (App.Running) OnBecameReady?.Invoke(this);
        }
    }

    void Take(SettingsFetch last)
    {
        switch (last)
        {
            case { Status: FetchStatus.Success }:
                ActivateFireAndForget();
                TovraCache.SetMaximumSizeBytes(CacheSizeBytes);
                break;
            case { Status: FetchStatus.Failure, Failure: FetchFailure.Throttled }:
                log.LogLong($"FetchComplete() - Fetch throttled until {last.ThrottledUntil}");
                break;
            case { Status: FetchStatus.Failure }:
                log.Log("FetchComplete() - Fetch failed for unknown reason");
                break;
            case { Status: FetchStatus.Pending }:
                log.Log("FetchComplete() - Latest Fetch call still pending.");
                break;
        }
    }

    // The values count as soon as this is called; only the answer comes later.
    async void ActivateFireAndForget()
    {
        var news = await HostedSettings.ActivateAsync();
        log.Log($"ActivateAndRecord() - {(news ? "Recording" : "Activate failed or have already activated configs")}");
        log.LogLong($"Remote data loaded and ready (last fetch {HostedSettings.LastFetch.FetchedAt}).");
    }

    // Nobody waits for more than one attempt: the values that are here do until another one succeeds.
    void HandleAttemptFailed(int attempt, Exception e)
    {
        log.LogError($"attempt {attempt} to fetch RemoteConfig data failed: {e.Message}");
        IsServerRemoteConfigInitialized = true;
    }

    void HandleAllFailed()
    {
        log.LogErrorQueued("FetchDataAsync: all attempts have failed!");
        State = "fetch_failed_waiting";
        if (!IsConnected)
        {
            log.LogWarning("no connection, so fetch failed");
            WaitForConnectionAndRetryFireAndForget();
            return;
        }
        log.LogError("appear to have a connection, but fetch failed");
        Alert.CouldNotCommunicateWithServer("Error R10", WaitForConnectionAndRetryFireAndForget).Show();
    }

    async void WaitForConnectionAndRetryFireAndForget()
    {
        if (IsConnected)
        {
            log.LogQueued("WaitForConnectionAndRetryFireAndForget() - already connected, retrying...");
        }
        else
        {
            log.LogQueued("WaitForConnectionAndRetryAsync() - waiting");
            State = "waiting_for_connection";
            while (!IsDestroyed && App.Running && !IsConnected) await Task.Yield();
            if (IsDestroyed || !App.Running) return;
            log.LogQueued("WaitForConnectionAndRetryAsync() - Connection established, retrying...");
            State = "idle_after_waiting";
        }
        UpdateConfigs();
    }
}
