using EngineLog = Pelmora.Engine.Log;

namespace TovraSDK;

/// <summary>
/// Where the reward layer writes its lines: to the console, and, once the player has agreed to that, a copy to the analytics.
/// Only for the main thread, but for the entry points that queue.
/// </summary>
public static partial class ULog
{
    static readonly object?[] EmptyArgs = [];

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

    /// <summary>The console says by itself how much a line matters; its copy has to.</summary>
    static void Write(LogLevel level, string? line, string? copy, bool inPieces = true)
    {
        ThreadDetect.ThrowIfNotMainThread();
        EngineLog.Write(level, line ?? "");
        if (inPieces) SendAll(copy);
        else if (IsReadyToLog()) SendWhole(copy);
    }

    static string Tagged(string? message, string? memberName) => string.IsNullOrEmpty(memberName) ? message ?? "" : $"[{memberName}] {message}";

    static string Format(string? format, object?[]? args)
    {
        var text = format ?? "";
        args ??= EmptyArgs;
        for (var i = 0; i < args.Length; i++) text = text.Replace($"{{{i}}}", args[i]?.ToString() ?? "<null>");
        return text;
    }
}
