namespace TovraSDK;

public static partial class ULog
{
    const int LongestValue = 100;

    // Both stay on once they are: the analytics don't stop in a run.
    static bool _analyticsStarted, _isVerbose;

    /// <summary>Whether lines may be copied to the analytics.</summary>
    public static bool IsReadyToLog()
    {
        ThreadDetect.ThrowIfNotMainThread();
        return _analyticsStarted |= Tracking.AnalyticsEnabled;
    }

    /// <summary>Whether the back end wants to hear everything.</summary>
    public static bool IsVerbose()
    {
        ThreadDetect.ThrowIfNotMainThread();
        return _isVerbose = _isVerbose || (IsReadyToLog() && IsVerboseRemotely);
    }

    internal static bool IsVerboseRemotely => RemoteConfig.IsCreated && RemoteConfig.IsReady && RemoteConfig.VerboseLoggingEnabled;

    /// <summary>Copies a text to the analytics, in pieces.</summary>
    public static void SendAll(string? msg)
    {
        while (!string.IsNullOrEmpty(msg)) msg = Send(msg);
    }

    /// <summary>Copies the first piece of a text and gives back the rest.</summary>
    public static string Send(string msg)
    {
        if (!IsReadyToLog()) return "";
        var length = Math.Min(msg.Length, LongestValue);
        SendWhole(msg[..length]);
        return msg[length..];
    }

    /// <summary>Tells the analytics that something happened; before they have started it waits.</summary>
    public static void LogEvent(string name, params AnalyticsParameter[] parameters)
    {
        if (IsReadyToLog())
        {
            Analytics.Log(name, parameters);
            return;
        }
        WarnLogIsQueued(name);
        QueuedLogMessages.Add(() => LogEvent(name, parameters));
    }

    /// <inheritdoc cref="LogEvent(string, AnalyticsParameter[])"/>
    public static void LogEvent(string name, string parameterName, string parameterValue) =>
        LogEvent(name, new AnalyticsParameter(parameterName, parameterValue));

    /// <inheritdoc cref="LogEvent(string, AnalyticsParameter[])"/>
    public static void LogEvent(string name, string parameterName, int parameterValue) =>
        LogEvent(name, new AnalyticsParameter(parameterName, parameterValue));

    /// <summary>Tells developers that an event waits.</summary>
    public static void WarnLogIsQueued(string eventName)
    {
        if (!App.IsDebugBuild && !EnvironmentHelper.IsStaging) return;
        Pelmora.Engine.Log.Warning($"event '{eventName}' was queued for logging; cloud started {_analyticsStarted}; " +
            $"terms agreed {TermsAgreement.Instance.AreTermsAgreed}; tracking allowed {PrivacyManager.IsTrackingAllowed}");
    }

    static void SendWhole(string? text) => Analytics.Log("debug_log", new AnalyticsParameter("generic_string_param", text ?? ""));
}
