namespace TovraSDK;

/// <summary>
/// The one way to call the functions of the back end. It makes no second try, unless the call is <see cref="Paying"/>: whoever wants one wraps the call
/// with <see cref="TaskUtil"/>. A call that the back end refuses to this player never ends; the player reads why.
/// </summary>
public static class CloudFunctions
{
    const string LastUidKey = "lastUID", DebugKey = "debug-uniqueid";
    const string RefusalKey = "serviceUnavailableCode";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get("CloudFunctions");
    static readonly HashSet<Task> underWay = [];

    static bool _functionsReady;

    static CloudFunctions() => App.OnReset(() =>
    {
        _functionsReady = false;
        underWay.Clear();
    });

    /// <summary>What tests make of a function's answer, to see what the app reads of it.</summary>
    internal static Func<string, CallResult, CallResult>? Watch { get; set; }

    /// <summary>What a call waits for and what it tells.</summary>
    public readonly record struct Options
    {
        /// <summary>Whether the call waits until <see cref="CloudManager"/> is ready.</summary>
        public bool WaitUntilCloudReady { get; init; }

        /// <summary>Whether the call waits for the ids of the device and sends them.</summary>
        public bool InsertTrackingData { get; init; }

        /// <summary>Whether the call is signed for a user: the current one or <see cref="OverrideUid"/>.</summary>
        public bool InsertUid { get; init; }

        /// <summary>The uid for which the call is signed instead of the current user's, if <see cref="InsertUid"/> is set.</summary>
        public string? OverrideUid { get; init; }

        /// <summary>Whether the call gets a number, which shows in the log and in its failure.</summary>
        public bool DebugInsertUniqueId { get; init; }

        /// <summary>
        /// Whether the call may take a minute, because no screen waits for it; otherwise it fails after ten seconds. That counts from the moment
        /// in which the back end can be used, also while nobody is signed in.
        /// </summary>
        public bool IsPatient { get; init; }

        /// <summary>
        /// Whether the function gives or takes something, so that the player must not read that it failed when it didn't. When no answer comes, the
        /// same call goes out once more, and has a minute: the back end tells what it did, or does it only now.
        /// </summary>
        public bool Pays { get; init; }
    }

    /// <summary>What nearly all calls take.</summary>
    public static Options DefaultOptions { get; } = new() { WaitUntilCloudReady = true, InsertTrackingData = true, InsertUid = true };

    /// <summary>What calls take that give or take something.</summary>
    public static Options Paying { get; } = DefaultOptions with { Pays = true };

    /// <summary>Lets calls through, which wait for this whatever their options say.</summary>
    public static async Task InitializeAsync()
    {
        if (_functionsReady) return;
        log.Log("initializing");
        await Task.Yield();
        log.Log("ready");
        _functionsReady = true;
    }

    /// <summary>
    /// Calls a function. What every call tells is written into the data, so it has to be a new dictionary for each call, with a
    /// value for every key.
    /// </summary>
    public static async Task<CallResult> CallHttpsFunctionAsync(string functionName, Dictionary<string, object?>? data = null, Options? options = null)
    {
        ThreadDetect.ThrowIfNotMainThread();
        CloudManager.EnsureCreated();
        if (string.IsNullOrEmpty(functionName)) throw new InvalidOperationException("functionName is null or empty");
        var wanted = options ?? DefaultOptions;
        await WaitForConditions(functionName, wanted);
        var (start, limit) = (App.Clock.GetTimestamp(), HostedFunctions.Limit(wanted.IsPatient));
        var userId = wanted.InsertUid && Auth.IsReady() ? await GetUserId(wanted, limit) : "";
        var left = Math.Max(0, (limit - App.Clock.GetElapsedTime(start)).TotalSeconds);
        data = AddAppInfo(data, userId, wanted.InsertTrackingData);
        var uniqueId = wanted.DebugInsertUniqueId ? data[DebugKey] = $"{functionName}-{Chance.Int(0, 50_000)}" : null;
        if (uniqueId is not null) Log.Info($"Calling cloud function: {uniqueId}");
        CrashReportCustomKeys.AddInFlightCloudFunction(functionName);
        try
        {
            var result = new CallResult(await Send(functionName, data, TimeSpan.FromSeconds(left), wanted.Pays));
            App.Exit.ThrowIfCancellationRequested();
            if (uniqueId is not null) Log.Info($"Received results from {uniqueId}");
            await CheckForErrors(result);
            return Watch is null ? result : Watch(functionName, result);
        }
        catch (Exception e) when (uniqueId is not null)
        {
            throw new AggregateException(new Exception($"{uniqueId} failed"), e);
        }
        finally
        {
            CrashReportCustomKeys.RemoveInFlightCloudFunction(functionName);
        }
    }

    /// <summary>Calls a function that names its outcome.</summary>
    public static async Task<IServerResponse<TResultType, TResponseCode>> CallHttpsFunctionAsync<TResponseType, TResultType, TResponseCode>(
        string functionName, Dictionary<string, object?>? data = null, Options? options = null)
        where TResponseType : ServerResponse<TResultType, TResponseCode>, new()
        where TResponseCode : struct, Enum
    {
        var result = await CallHttpsFunctionAsync(functionName, data, options);
        var response = new TResponseType();
        response.Initialize(result);
        return response;
    }

    static async Task WaitForConditions(string functionName, Options options)
    {
        if (options.WaitUntilCloudReady && !CloudManager.IsReady())
        {
            var start = Time.SinceStart;
            log.LogVerbose($"{functionName} - waiting for CloudManager to be ready");
            await CloudManager.WaitForReadyAsync();
            log.LogVerbose($"{functionName} - delayed for {Time.SinceStart - start:F2}s waiting for the cloud");
        }
        while (!_functionsReady)
        {
            App.Exit.ThrowIfCancellationRequested();
            await Task.Yield();
        }
        if (options.InsertTrackingData) await UserTrackingManager.Instance.WaitForReadyAsync();
        App.Exit.ThrowIfCancellationRequested();
    }

    // The guest may be unable to sign in for as long as the back end is in trouble.
    static async Task<string> GetUserId(Options options, TimeSpan limit)
    {
        if (!string.IsNullOrEmpty(options.OverrideUid)) return options.OverrideUid;
        try
        {
            var uid = await Auth.User.GetUidAsync().WithTimeout(App.Exit, limit);
            App.Exit.ThrowIfCancellationRequested();
            return uid;
        }
        catch (TimeoutException)
        {
            throw new FunctionException(FunctionError.Unauthenticated, $"Nobody was signed in within {limit.TotalSeconds} seconds.");
        }
    }

    // What every call tells about app, device and player, and its signature.

    internal static Dictionary<string, object?> AddAppInfo(Dictionary<string, object?>? data, string userId, bool insertTrackingData)
    {
        data ??= [];
        if (!App.Running) throw new TaskCanceledException("play mode stopped");
        var now = App.Clock.GetUtcNow();
        data["bundleid"] = Device.BundleId;
        data["platform"] = Device.Platform;
        data["version"] = App.Version;
        data["sdkversion"] = GameConfig.SDKversion;
        data["timezoneoffset"] = App.Clock.LocalTimeZone.GetUtcOffset(now).TotalHours.ToString("G15");
        data["language"] = Device.Language;
        data["currenttimeutc"] = (now - DateTimeOffset.UnixEpoch).TotalMilliseconds.ToString("G15");
        if (insertTrackingData) AddTrackingData(data, userId);
        else data["allowtracking"] = "false";
        RemoteConfig.InsertAbTestKvps(data);
        data[Signature.Key] = Signature.Of(data, userId, HostedApp.SignatureSecret);
        return data;
    }

    static void AddTrackingData(Dictionary<string, object?> data, string userId)
    {
        var ids = UserTrackingManager.Instance;
        if (userId != "") data["lastuid"] = ReadRecordUid(userId);
        data["appdeviceguid"] = UserTrackingManager.AppDeviceGuid;
        data.TryAdd("tovradeviceguid", UserTrackingManager.TovraDeviceGuid);
        if (EnvironmentHelper.IsLimitedAccountEnabled && UserTrackingManager.Luid != "") data.TryAdd("luid", UserTrackingManager.Luid);
        data["advertid"] = ids.AdvertisingId;
        data["advertidtracking"] = ids.AdvertiserIdTracking.ToString();
        data["allowtracking"] = PrivacyManager.IsTrackingAllowed.ToString();
        data["appsetid"] = ids.AppSetId;
        if (Tracking.CloudPseudoId != "") data["user_pseudo_id"] = Tracking.CloudPseudoId;
        if (Tracking.AttributionId != "") data["attributionid"] = Tracking.AttributionId;
        data["instanceId"] = Tracking.CloudInstanceId;
    }

    /// <summary>The user of the last call, which the back end compares with that of this one.</summary>
    static string ReadRecordUid(string currentUid)
    {
        var last = Preferences.GetText(LastUidKey);
        Preferences.SetText(LastUidKey, currentUid);
        return last;
    }

    // Replies by which the back end refuses its service to this player.

    /// <summary>Goes on only when the reply is no refusal; after a refusal an alert is all that is left.</summary>
    static Task CheckForErrors(CallResult result)
    {
        var reply = (IReadOnlyDictionary<string, object?>?)result.Data;
        if (reply is null || !reply.HasExactKeys(RefusalKey)) return Task.CompletedTask;
        AlertFor(reply[RefusalKey]?.ToString()).SetPositiveButton("Okay", AppUtil.ExitGame).Show();
        return new TaskCompletionSource().Task;
    }

    static Alert AlertFor(string? code)
    {
        switch (code)
        {
            case "tovrafi/geofencing":
                return new("Access Error", "Unable to access services due to an error.", cancelable: true);
            case "tovrafi/vpn":
                return new("VPN Detected", "Access through VPNs is not allowed. Please disable your VPN and try again.", cancelable: true);
            default:
                log.LogError($"Function error response code: {code} is unhandled! Showing generic error");
                return Alert.SomethingWentWrong();
        }
    }

    // Which calls are on their way, for whoever must not overtake them.

    /// <summary>Waits until the calls that are on their way now have ended, well or not.</summary>
    public static async Task EndOfCallsUnderWay() =>
        await Task.WhenAll(underWay).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);

    static async Task<object?> Send(string functionName, Dictionary<string, object?> data, TimeSpan limit, bool pays)
    {
        var call = HostedFunctions.CallAsync(functionName, data, limit, pays);
        underWay.Add(call);
        try { return await call; }
        finally { underWay.Remove(call); }
    }
}
