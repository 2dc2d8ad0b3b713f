namespace Pelmora.Platform;

/// <summary>A named value of an analytics event: a text, a whole number or a fraction.</summary>
public readonly record struct AnalyticsParameter
{
    public AnalyticsParameter(string name, string value) => (Name, Value) = (name, value);

    public AnalyticsParameter(string name, long value) => (Name, Value) = (name, value);

    public AnalyticsParameter(string name, double value) => (Name, Value) = (name, value);

    public string Name { get; }

    public object Value { get; }
}

/// <summary>What the app tells about its use, on the main thread. Who collects it listens; nobody listening, nothing is kept.</summary>
public static class Analytics
{
    static Analytics() => App.OnReset(() => Logged = null);

    /// <summary>Raised for each event, with its name and parameters.</summary>
    public static event Action<string, IReadOnlyList<AnalyticsParameter>>? Logged;

    /// <summary>Tells that something happened.</summary>
    public static void Log(string name, params IReadOnlyList<AnalyticsParameter> parameters) => Logged?.Invoke(name, parameters);
}
