namespace TovraSDK;

/// <summary>
/// A class's logger in the reward layer. What is queued is written at once, on any thread; its copy for the analytics waits
/// until the player has agreed to them.
/// </summary>
public interface ITovraCustomLogger : ICustomLogger
{
    /// <summary>A long text, whose copy is cut into pieces.</summary>
    void LogLong(string? message);

    /// <inheritdoc cref="ICustomLogger.LogVerbose"/>
    void LogVerboseQueued(string? message);

    /// <inheritdoc cref="ICustomLogger.Log(string)"/>
    void LogQueued(string? message);

    /// <inheritdoc cref="LogLong"/>
    void LogLongQueued(string? message);

    /// <inheritdoc cref="ICustomLogger.LogWarning"/>
    void LogWarningQueued(string? warning);

    /// <inheritdoc cref="ICustomLogger.LogError"/>
    void LogErrorQueued(string? error);

    /// <summary>An exception that was caught; the source takes the place of the logger's name.</summary>
    void LogQueued(Exception? e, string source, bool fullStackTrace = false, bool logCrashReport = true);

    /// <inheritdoc cref="ICustomLogger.LogEvent"/>
    void LogEventQueued(string eventName, params AnalyticsParameter[] parameters);
}
