using static TovraSDK.ULog.QueuedLogMessages;
using EngineLog = Pelmora.Engine.Log;

namespace TovraSDK;

// Safe on any thread: the line is written at once, its copy for the analytics waits for the main thread.
public static partial class ULog
{
    /// <inheritdoc cref="Log(string)"/>
    public static void LogThreadSafeQueued(string? log) => Queue(log, Log, MessageType.Log);

    /// <inheritdoc cref="LogWarning"/>
    public static void LogWarningThreadSafeQueued(string? log) => Queue(log, LogWarning, MessageType.Warning);

    /// <inheritdoc cref="LogError"/>
    public static void LogErrorThreadSafeQueued(string? log) => Queue(log, LogError, MessageType.Error);

    /// <inheritdoc cref="LogLong"/>
    public static void LogLongThreadSafeQueued(string? log) => Queue(log, LogLong, MessageType.Log);

    /// <inheritdoc cref="LogVerbose"/>
    public static void LogVerboseThreadSafeQueued(string? log) => Queue(log, LogVerbose, MessageType.Verbose);

    /// <inheritdoc cref="LogEvent(string, AnalyticsParameter[])"/>
    public static void LogEventThreadSafeQueued(string name, params AnalyticsParameter[] parameters) =>
        ThreadHelper.RunOnMainThread(() => LogEvent(name, parameters));

    static void Queue(string? log, Action<string?> direct, MessageType type)
    {
        if (_analyticsStarted && ThreadDetect.IsMainThread())
        {
            direct(log);
            return;
        }
        var (level, line) = type switch
        {
            MessageType.Warning => (LogLevel.Warning, log),
            MessageType.Error => (LogLevel.Error, log),
            MessageType.Verbose => (LogLevel.Info, $"[VERBOSE] {log}"),
            _ => (LogLevel.Info, log),
        };
        EngineLog.Write(level, line ?? "");
        QueuedLogMessages.Add(log ?? "", type);
    }
}
