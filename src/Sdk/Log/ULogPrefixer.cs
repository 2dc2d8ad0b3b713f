namespace TovraSDK;

/// <summary>A class's logger that writes through <see cref="ULog"/>.</summary>
public class ULogPrefixer(string? prependMessage) : DebugLogPrefixer(prependMessage), ITovraCustomLogger
{
    /// <summary>A logger whose lines begin with a name.</summary>
    public static new ITovraCustomLogger Get(string? prependMessage) => new ULogPrefixer(prependMessage);

    /// <summary>A logger named after a class. A static class can't be named so: give its name as text.</summary>
    public static new ITovraCustomLogger Get<T>() => Get(typeof(T).Name);

    public override void LogEvent(string eventName, params AnalyticsParameter[] parameters) => LogEventQueued(eventName, parameters);

    public virtual void LogLong(string? message) => ThreadHelper.RunOnMainThread(() => ULog.LogLong(FormatMessage(message)));

    public virtual void LogVerboseQueued(string? message) => ULog.LogVerboseThreadSafeQueued(FormatMessage(message));

    public virtual void LogQueued(string? message) => ULog.LogThreadSafeQueued(FormatMessage(message));

    public virtual void LogLongQueued(string? message) => ULog.LogLongThreadSafeQueued(FormatMessage(message));

    public virtual void LogWarningQueued(string? warning) => ULog.LogWarningThreadSafeQueued(FormatMessage(warning));

    public virtual void LogErrorQueued(string? error) => ULog.LogErrorThreadSafeQueued(FormatMessage(error));

    public virtual void LogQueued(Exception? e, string source, bool fullStackTrace = false, bool logCrashReport = true) =>
        ThreadHelper.RunOnMainThread(() => ULog.Log(e, source, fullStackTrace, logCrashReport));

    public virtual void LogEventQueued(string eventName, params AnalyticsParameter[] parameters) =>
        ULog.LogEventThreadSafeQueued(eventName, parameters);

    protected override void WriteVerboseMessage(string finishedMessage)
    {
        if (App.IsDebugBuild || ULog.IsVerboseRemotely) ThreadHelper.RunOnMainThread(() => ULog.LogLong(finishedMessage));
    }

    protected override void WriteLogMessage(string finishedMessage) => ThreadHelper.RunOnMainThread(() => ULog.Log(finishedMessage));

    protected override void WriteWarningMessage(string finishedMessage) => ThreadHelper.RunOnMainThread(() => ULog.LogWarning(finishedMessage));

    protected override void WriteErrorMessage(string finishedMessage) => ThreadHelper.RunOnMainThread(() => ULog.LogError(finishedMessage));
}
