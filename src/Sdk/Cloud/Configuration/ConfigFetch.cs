namespace TovraSDK;

/// <summary>
/// Fetches the values of the <see cref="RemoteConfig"/> for whoever plays, once at a time for each. What fails is tried again, and once more when there is a
/// connection.
/// </summary>
/// <param name="life">Ends when nobody needs the values any more.</param>
/// <param name="taken">Called when new values count.</param>
/// <param name="ended">Called when an attempt has ended, well or not.</param>
sealed class ConfigFetch(CancellationToken life, Action taken, Action ended)
{
    const string VersionKey = "lastApplicationVersion";
    const ConfigureAwaitOptions EndOnly = ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<RemoteConfig>();

    Auth.UserSnapshot? inFlightUser;

    /// <summary>Whether a first attempt has ended, well or not.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Whether this is the first run of a new version of the app.</summary>
    public bool IsUpdatedVersion { get; private set; }

    static bool IsConnected => !CheckNetworkHandler.IsCreated || CheckNetworkHandler.Instance.IsConnected;

    static string State { set => CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.RemoteConfigState, value); }

    /// <summary>Fetches the values; ends at once while that is under way for the same user.</summary>
    public async Task FetchDataAsync()
    {
        CloudManager.EnsureCreated();
        await Auth.WaitForReadyAsync(life);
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
            var fetch = TaskUtil.CreateRetryableTask(() => HostedSettings.FetchAsync(age).MeasureTime("fetch remote config"), nameof(FetchDataAsync), 5, life,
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
            HasEnded = true;
            State = "ready";
            ended();
        }
    }

    void Take(SettingsFetch last)
    {
        switch (last)
        {
            case { Status: FetchStatus.Success }:
                ActivateFireAndForget();
                taken();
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
    static async void ActivateFireAndForget()
    {
        var news = await HostedSettings.ActivateAsync();
        log.Log($"ActivateAndRecord() - {(news ? "Recording" : "Activate failed or have already activated configs")}");
        log.LogLong($"Remote data loaded and ready (last fetch {HostedSettings.LastFetch.FetchedAt}).");
    }

    // Nobody waits for more than one attempt: the values that are here do until another one succeeds.
    void HandleAttemptFailed(int attempt, Exception e)
    {
        log.LogError($"attempt {attempt} to fetch RemoteConfig data failed: {e.Message}");
        HasEnded = true;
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
            while (!life.IsCancellationRequested && App.Running && !IsConnected) await Task.Yield();
            if (life.IsCancellationRequested || !App.Running) return;
            log.LogQueued("WaitForConnectionAndRetryAsync() - Connection established, retrying...");
            State = "idle_after_waiting";
        }
        FetchDataAsync().FireAndForget(e => log.Log(e, "RemoteConfig::FetchDataAsync"));
    }
}
