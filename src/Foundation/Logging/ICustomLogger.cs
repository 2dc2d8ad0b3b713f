namespace RizizeZUZ;

/// <summary>How every component logs: one logger a class, named after it. Safe on any thread.</summary>
public interface ICustomLogger
{
    /// <summary>What its lines begin with.</summary>
    string PrependMessage { get; }

    /// <summary>A line that only developers see.</summary>
    void LogVerbose(string? message);

    /// <summary>A line about what happens.</summary>
    void Log(string? message);

    /// <summary>A line about what may be wrong.</summary>
    void LogWarning(string? warning);

    /// <summary>A line about what went wrong.</summary>
    void LogError(string? error);

    /// <summary>An exception that was caught, written on the main thread; none is no trouble, nor what the end of the application cancels.</summary>
    /// <param name="e">The exception.</param>
    /// <param name="source">The operation that caught it; it takes the place of the logger's name.</param>
    /// <param name="fullStackTrace">Whether release builds write the whole stack trace, too.</param>
    /// <param name="logCrashReport">Whether it goes to the crash reports as well.</param>
    void Log(Exception? e, string source, bool fullStackTrace = false, bool logCrashReport = true);

    /// <summary>An event for the analytics.</summary>
    void LogEvent(string eventName, params AnalyticsParameter[] parameters);

    /// <summary>An asset that should have been loaded; writes nothing when it was.</summary>
    void Log(Task? load, string source, string? message = null);
}
