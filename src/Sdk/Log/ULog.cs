using System.Text;
using static TovraSDK.ULog.QueuedLogMessages;
using EngineLog = Pelmora.Engine.Log;

namespace TovraSDK;

/// <summary>
/// Where the reward layer writes its lines: to the console, and, once the player has agreed to that, a copy to the analytics.
/// Only for the main thread, but for the entry points that queue.
/// </summary>
public static class ULog
{
    const int LongestValue = 100;

    static readonly object?[] EmptyArgs = [];

    // Both stay on once they are: the analytics don't stop in a run.
    static bool _analyticsStarted, _isVerbose;

    static ULog() => App.OnReset(() => (_analyticsStarted, _isVerbose) = (false, false));

    /// <summary>Writes what happens.</summary>
    public static void Log(string? log) => Write(LogLevel.Info, log, log, inPieces: false);

    /// <summary>Writes what may be wrong.</summary>
    public static void LogWarning(string? log) => Write(LogLevel.Warning, log, string.IsNullOrEmpty(log) ? "" : $"[WARNING]: {log}");

    /// <summary>Writes what went wrong.</summary>
    public static void LogError(string? log) => Write(LogLevel.Error, log, $"[ERROR]: {log}");

    /// <summary>Writes a long text; its copy is cut into pieces that the analytics can hold.</summary>
    public static void LogLong(string? log) => Write(LogLevel.Info, log, log);

    /// <summary>Writes what only developers want to know; no copy unless the back end asks for it.</summary>
    public static void LogVerbose(string? log)
    {
        if (IsVerbose()) LogLong(log);
        else EngineLog.Info($"[VERBOSE (muted)] {log}");
    }

    /// <summary>Writes a text with "{0}", "{1}" and so on replaced; nothing else of a format is understood.</summary>
    public static void LogFormat(string? format, params object?[]? args) => Log(Format(format, args));

    /// <summary>The same for what went wrong.</summary>
    public static void LogErrorFormat(string? format, params object?[]? args)
    {
        var text = Format(format, args);
        Write(LogLevel.Error, text, $"ERROR: {text}", inPieces: false);
    }

    /// <summary>Writes what happens, with the name of the method it happens in.</summary>
    public static void LogTagged(string? message, string? memberName = "") => Log(Tagged(message, memberName));

    /// <inheritdoc cref="LogVerbose"/>
    public static void LogTaggedVerbose(string? message, string? memberName = "") => LogVerbose(Tagged(message, memberName));

    /// <summary>Writes what went wrong, with the name of the method it happened in.</summary>
    public static void LogErrorTagged(string? message, string? memberName = "") => LogError(Tagged(message, memberName));

    /// <summary>Writes an exception that was caught, and sends it to the crash reports if wanted.</summary>
    public static void Log(Exception? e, string source, bool fullStackTrace = false, bool logCrashReport = true)
    {
        if (e.IsExit()) return;
        LogError(BuildMessage(e, source, fullStackTrace));
        if (logCrashReport && e is not null && Tracking.AnalyticsEnabled) CrashReports.Report(e);
    }

    /// <summary>How an exception reads in the log: one text, also for several failures in one.</summary>
    public static string BuildMessage(Exception? e, string source, bool fullStackTrace = false)
    {
        if (e.TryGetException<FunctionException>(out var call) && call.IsOffline())
            return $"{source}: user is offline; {ExceptionLines.Trace(e!, fullStackTrace)}";
        if (ExceptionLines.OfOne(e, source, fullStackTrace) is { } failure) return failure.Line;

        var lines = new StringBuilder().Append($"--- agg exception ({source}) ---\n");
        foreach (var inner in ((AggregateException)e!).InnerExceptions) lines.Append(BuildMessage(inner, $"{source}/inner", fullStackTrace)).Append('\n');
        return lines.Append("--- end aggregate exception ---\n").ToString();
    }

    /// <summary>The console says by itself how much a line matters; its copy has to.</summary>
    static void Write(LogLevel level, string? line, string? copy, bool inPieces = true)
    {
        ThreadDetect.ThrowIfNotMainThread();
        EngineLog.Write(level, line ?? "");
        if (inPieces) SendAll(copy);
        else Send(copy ?? "", int.MaxValue);
    }

    static string Tagged(string? message, string? memberName) => string.IsNullOrEmpty(memberName) ? message ?? "" : $"[{memberName}] {message}";

    static string Format(string? format, object?[]? args)
    {
        var text = format ?? "";
        args ??= EmptyArgs;
        for (var i = 0; i < args.Length; i++) text = text.Replace($"{{{i}}}", args[i]?.ToString() ?? "<null>");
        return text;
    }

    // The copy for the analytics.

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
    public static string Send(string msg) => Send(msg, LongestValue);

    /// <summary>The only way from the log to the events, which never carry an e-mail address. It goes before the text is cut, or a part of it would be left.</summary>
    static string Send(string msg, int longest)
    {
        if (!IsReadyToLog()) return "";
        msg = msg.WithMaskedAddresses;
        var length = Math.Min(msg.Length, longest);
        Analytics.Log("debug_log", new AnalyticsParameter("generic_string_param", msg[..length]));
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

    // Safe on any thread: the line is written at once, its copy for the analytics waits for the main thread.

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

    /// <summary>
    /// Holds what was logged before the player agreed to analytics, or on another thread, and sends it as soon as that is allowed.
    /// Anything can be added on any thread, also before the service exists.
    /// </summary>
    [LinkedSingleton(typeof(CloudManager))]
    public sealed class QueuedLogMessages : Singleton<QueuedLogMessages, DefaultFactory<QueuedLogMessages>>
    {
        const int kMAX_QUEUE_SIZE = 500;
        static readonly Queue<(MessageType Type, string Text)> QueuedMessages = [];
        static readonly Queue<Action?> QueuedActions = [];
        bool _canLog;

        static QueuedLogMessages() => App.OnReset(Clear);

        /// <summary>How a text was logged.</summary>
        public enum MessageType { Log, Warning, Error, Verbose }

        /// <summary>Keeps a text; of too many the oldest go.</summary>
        public static void Add(string message, MessageType type)
        {
            lock (QueuedMessages)
            {
                QueuedMessages.Enqueue((type, message));
                while (QueuedMessages.Count > kMAX_QUEUE_SIZE) QueuedMessages.Dequeue();
            }
        }

        /// <summary>Keeps the sending of an event.</summary>
        public static void Add(Action? action)
        {
            lock (QueuedActions) QueuedActions.Enqueue(action);
        }

        /// <summary>Forgets all that waits.</summary>
        public static void Clear()
        {
            lock (QueuedMessages) QueuedMessages.Clear();
            lock (QueuedActions) QueuedActions.Clear();
        }

        protected override void Step()
        {
            if (!CloudManager.IsCreated || IsShuttingDown || !(_canLog = _canLog || IsReadyToLog())) return;
            lock (QueuedMessages)
            {
                while (QueuedMessages.TryDequeue(out var entry))
                {
                    if (entry.Type != MessageType.Verbose || IsVerbose()) SendAll(entry.Text);
                }
            }
            lock (QueuedActions)
            {
                while (QueuedActions.TryDequeue(out var action)) Invoke(action);
            }
        }

        static void Invoke(Action? action)
        {
            try { action?.Invoke(); }
            catch (Exception e) { LogError($"QueuedLogMessages: failed to invoke action: {e.Message}"); }
        }
    }
}
