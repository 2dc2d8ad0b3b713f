namespace TovraSDK;

/// <summary>
/// The one way to call the functions of the back end. It makes no second try and sets no time-out: whoever wants them wraps the
/// call with <see cref="TaskUtil"/>. A call that the back end refuses to this player never ends; the player reads why.
/// </summary>
public static partial class CloudFunctions
{
    /// <summary>What a call waits for and what it tells.</summary>
    public readonly record struct Options
    {
        /// <summary>Whether it waits until <see cref="CloudManager"/> is ready.</summary>
        public bool WaitUntilCloudReady { get; init; }

        /// <summary>Whether it waits for the ids of the device and sends them.</summary>
        public bool InsertTrackingData { get; init; }

        /// <summary>Whether it is signed for a user: the current one or <see cref="OverrideUid"/>.</summary>
        public bool InsertUid { get; init; }

        /// <inheritdoc cref="InsertUid"/>
        public string? OverrideUid { get; init; }

        /// <summary>Whether the call gets a number, which shows in the log and in its failure.</summary>
        public bool DebugInsertUniqueId { get; init; }
    }

    /// <summary>What nearly all calls take.</summary>
    public static Options DefaultOptions { get; } = new() { WaitUntilCloudReady = true, InsertTrackingData = true, InsertUid = true };

    /// <summary>Calls a function. The data gets what every call tells, so it has to be a new dictionary for each call.</summary>
    public static async Task<CallResult> CallHttpsFunctionAsync(string functionName, Dictionary<string, object?>? data = null, Options? options = null) =>
        new(await HostedFunctions.CallAsync(functionName, data ?? []));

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
}
