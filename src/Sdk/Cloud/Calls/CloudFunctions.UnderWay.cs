namespace TovraSDK;

// Which calls are on their way, for whoever must not overtake them.
public static partial class CloudFunctions
{
    static readonly HashSet<Task> underWay = [];

    /// <summary>Waits until the calls that are on their way now have ended, well or not.</summary>
    public static async Task EndOfCallsUnderWay() =>
        await Task.WhenAll(underWay).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);

    static async Task<object?> Send(string functionName, Dictionary<string, object?> data, bool isPatient)
    {
        var call = HostedFunctions.CallAsync(functionName, data, isPatient);
        underWay.Add(call);
        try { return await call; }
        finally { underWay.Remove(call); }
    }
}
