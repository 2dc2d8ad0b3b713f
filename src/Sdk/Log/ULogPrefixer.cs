namespace TovraSDK;

/// <summary>A class's logger that writes through <see cref="ULog"/>.</summary>
public class ULogPrefixer(string? prependMessage) : DebugLogPrefixer(prependMessage), ITovraCustomLogger
{
    /// <summary>A logger whose lines begin with a name.</summary>
    public static new ITovraCustomLogger Get(string? prependMessage) => new ULogPrefixer(prependMessage);

    /// <summary>A logger named after a class. A static class can't be named so: give its name as text.</summary>
    public static new ITovraCustomLogger Get<T>() => Get(typeof(T).Name);

    /// <inheritdoc/>
    public override void LogEvent(string eventName, params AnalyticsParameter[] parameters) => LogEventQueued(eventName, parameters);

    /// <inheritdoc/>
    public virtual void LogLong(string? message) => ThreadHelper.RunOnMainThread(() => ULog.LogLong(FormatMessage(message)));

    /// <inheritdoc/>
    public virtual void LogVerboseQueued(string? message) => ULog.LogVerboseThreadSafeQueued(FormatMessage(message));

    /// <inheritdoc/>
    public virtual void LogQueued(string? message) => ULog.LogThreadSafeQueued(FormatMessage(message));

    /// <inheritdoc/>
    public virtual void LogLongQueued(string? message) => ULog.LogLongThreadSafeQueued(FormatMessage(message));

    /// <inheritdoc/>
    public virtual void LogWarningQueued(string? warning) => ULog.LogWarningThreadSafeQueued(FormatMessage(warning));

    /// <inheritdoc/>
    public virtual void LogErrorQueued(string? error) => ULog.LogErrorThreadSafeQueued(FormatMessage(error));

    /// <inheritdoc/>
    public virtual void LogQueued(Exception? e, string source, bool fullStackTrace = false, bool logCrashReport = true) =>
        ThreadHelper.RunOnMainThread(() => ULog.Log(e, source, fullStackTrace, logCrashReport));

    /// <inheritdoc/>
    public virtual void LogEventQueued(string eventName, params AnalyticsParameter[] parameters) =>
        ULog.LogEventThreadSafeQueued(eventName, parameters);

    /// <inheritdoc/>
    protected override void WriteVerboseMessage(string finishedMessage)
    {
        if (App.IsDebugBuild || ULog.IsVerboseRemotely) ThreadHelper.RunOnMainThread(() => ULog.LogLong(finishedMessage));
    }

    /// <inheritdoc/>
    protected override void WriteLogMessage(string finishedMessage) => ThreadHelper.RunOnMainThread(() => ULog.Log(finishedMessage));

    /// <inheritdoc/>
    protected override void WriteWarningMessage(string finishedMessage) => ThreadHelper.RunOnMainThread(() => ULog.LogWarning(finishedMessage));

    /// <inheritdoc/>
    protected override void WriteErrorMessage(string finishedMessage) => ThreadHelper.RunOnMainThread(() => ULog.LogError(finishedMessage));
}
