namespace Pelmora.Platform;

/// <summary>Failures that the makers of the app should hear of. Who sends them listens; nobody listening, nothing is kept.</summary>
public static class CrashReports
{
    static CrashReports() => App.OnReset(() => Reported = null);

    /// <summary>Raised for each failure that the app survived.</summary>
    public static event Action<Exception>? Reported;

    /// <summary>Reports a failure that the app survived.</summary>
    public static void Report(Exception error) => Reported?.Invoke(error);
}
