namespace TovraSDK;

/// <summary>
/// The one way to call the functions of the back end. It makes no second try: whoever wants one wraps the call with
/// <see cref="TaskUtil"/>. A call that the back end refuses to this player never ends; the player reads why.
/// </summary>
public static partial class CloudFunctions
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get("CloudFunctions");
    static bool _functionsReady;

    static CloudFunctions() => App.OnReset(() =>
    {
        _functionsReady = false;
        underWay.Clear();
    });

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

        /// <summary>Whether the answer may take a minute, because no screen waits for it; otherwise the call fails after ten seconds.</summary>
        public bool IsPatient { get; init; }
    }

    /// <summary>What nearly all calls take.</summary>
    public static Options DefaultOptions { get; } = new() { WaitUntilCloudReady = true, InsertTrackingData = true, InsertUid = true };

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
        var userId = wanted.InsertUid && Auth.IsReady() ? await GetUserId(wanted) : "";
        data = AddAppInfo(data, userId, wanted.InsertTrackingData);
        var uniqueId = wanted.DebugInsertUniqueId ? data[DebugKey] = $"{functionName}-{Chance.Int(0, 50_000)}" : null;
        if (uniqueId is not null) Log.Info($"Calling cloud function: {uniqueId}");
        CrashReportCustomKeys.AddInFlightCloudFunction(functionName);
        try
        {
            var result = new CallResult(await Send(functionName, data, wanted.IsPatient));
            App.Exit.ThrowIfCancellationRequested();
            if (uniqueId is not null) Log.Info($"Received results from {uniqueId}");
            await CheckForErrors(result);
            return result;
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

    static async Task<string> GetUserId(Options options)
    {
        if (!string.IsNullOrEmpty(options.OverrideUid)) return options.OverrideUid;
        var uid = await Auth.User.GetUidAsync();
        App.Exit.ThrowIfCancellationRequested();
        return uid;
    }
}
