using EngineLog = Pelmora.Engine.Log;

namespace TovraSDK;

// Safe on any thread: the line is written at once, its copy for the analytics waits for the main thread.
public static partial class ULog
{
    /// <inheritdoc cref="Log(string)"/>
    public static void LogThreadSafeQueued(string? log)
    {
        if (IsDirect) Log(log);
        else Queue(LogLevel.Info, Coloured(log), log, QueuedLogMessages.MessageType.Log);
    }

    /// <inheritdoc cref="LogWarning"/>
    public static void LogWarningThreadSafeQueued(string? log)
    {
        if (IsDirect) LogWarning(log);
        else Queue(LogLevel.Warning, Coloured(log), log, QueuedLogMessages.MessageType.Warning);
    }

    /// <inheritdoc cref="LogError"/>
    public static void LogErrorThreadSafeQueued(string? log)
    {
        if (IsDirect) LogError(log);
        else Queue(LogLevel.Error, Coloured($"ERROR: {log}"), log, QueuedLogMessages.MessageType.Error);
    }

    /// <inheritdoc cref="LogLong"/>
    public static void LogLongThreadSafeQueued(string? log)
    {
        if (IsDirect) LogLong(log);
        else Queue(LogLevel.Info, log ?? "", log, QueuedLogMessages.MessageType.Log);
    }

    /// <inheritdoc cref="LogVerbose"/>
    public static void LogVerboseThreadSafeQueued(string? log)
    {
        if (IsDirect) LogVerbose(log);
        else Queue(LogLevel.Info, $"[VERBOSE] {log}", log, QueuedLogMessages.MessageType.Verbose);
    }

    /// <inheritdoc cref="LogEvent(string, AnalyticsParameter[])"/>
    public static void LogEventThreadSafeQueued(string name, params AnalyticsParameter[] parameters) =>
        ThreadHelper.RunOnMainThread(() => LogEvent(name, parameters));

    static bool IsDirect => ThreadDetect.IsMainThread() && _analyticsStarted;

    static void Queue(LogLevel level, string line, string? log, QueuedLogMessages.MessageType type)
    {
        switch (level)
        {
            case LogLevel.Info: EngineLog.Info(line); break;
            case LogLevel.Warning: EngineLog.Warning(line); break;
            default: EngineLog.Error(line); break;
        }
        QueuedLogMessages.Add(log ?? "", type);
    }
}
