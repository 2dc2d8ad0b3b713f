using EngineLog = Pelmora.Engine.Log;

namespace RizizeZUZ;

/// <summary>A logger that writes to the console. Who wants the lines elsewhere overrides the four methods that write.</summary>
public class DebugLogPrefixer(string? prependMessage) : ICustomLogger
{
    public virtual string PrependMessage { get; } = prependMessage ?? "";

    /// <summary>A logger whose lines begin with a name.</summary>
    public static ICustomLogger Get(string? prependMessage) => new DebugLogPrefixer(prependMessage);

    /// <summary>A logger named after a class. A static class can't be named so: give its name as text.</summary>
    public static ICustomLogger Get<T>() => Get(typeof(T).Name);

    public virtual void LogVerbose(string? message) => WriteVerboseMessage(FormatMessage(message));

    public virtual void Log(string? message) => WriteLogMessage(FormatMessage(message));

    public virtual void LogWarning(string? warning) => WriteWarningMessage(FormatMessage(warning));

    public virtual void LogError(string? error) => WriteErrorMessage(FormatMessage(error));

    public virtual void Log(Exception? e, string source, bool fullStackTrace = false, bool logCrashReport = true)
    {
        if (e is null || e.IsExit()) return;
        ThreadHelper.RunOnMainThread(() => WriteExceptionError(WriteErrorMessage, e, source, fullStackTrace, logCrashReport));
    }

    public virtual void LogEvent(string eventName, params AnalyticsParameter[] parameters) =>
        ThreadHelper.RunOnMainThread(() => Analytics.Log(eventName, parameters));

    public virtual void Log(Task? load, string source, string? message = null) => ThreadHelper.RunOnMainThread(() =>
    {
        if (load is null or { IsCompletedSuccessfully: true }) return;
        LogError(message);
        Log(load.Exception?.InnerException, source);
    });

    /// <summary>The line as it is written.</summary>
    protected virtual string FormatMessage(string? message) => $"{PrependMessage}: {message}";

    /// <summary>Writes a finished line for developers.</summary>
    protected virtual void WriteVerboseMessage(string finishedMessage)
    {
        if (App.IsDebugBuild) EngineLog.Info(finishedMessage);
    }

    /// <summary>Writes a finished line about what happens.</summary>
    protected virtual void WriteLogMessage(string finishedMessage) => EngineLog.Info(finishedMessage);

    /// <summary>Writes a finished line about what may be wrong.</summary>
    protected virtual void WriteWarningMessage(string finishedMessage) => EngineLog.Warning(finishedMessage);

    /// <summary>Writes a finished line about what went wrong.</summary>
    protected virtual void WriteErrorMessage(string finishedMessage) => EngineLog.Error(finishedMessage);

    /// <summary>Writes an exception, a line for each failure in it, and reports what belongs into the crash reports.</summary>
    protected virtual void WriteExceptionError(Action<string> formattedErrorLogger, Exception? e, string source, bool fullStackTrace, bool logCrashReport = true)
    {
        foreach (var (line, cause) in ExceptionLines.Of(e, source, fullStackTrace))
        {
            formattedErrorLogger(line);
            if (logCrashReport && cause is not null) CrashReports.Report(cause);
        }
    }
}
