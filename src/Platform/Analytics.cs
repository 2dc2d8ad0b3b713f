namespace Pelmora.Platform;

/// <summary>What the app tells about its use, on the main thread. Without the player's consent nothing of it is kept.</summary>
public static class Analytics
{
    const string InstanceKey = "analytics_instance";

    static readonly Outbox outbox = new("events");

    static Analytics() => App.OnReset(() =>
    {
        outbox.Close();
        (UserId, Logged) = ("", null);
    });

    /// <summary>Raised for each event, with its name and parameters, also without consent.</summary>
    public static event Action<string, IReadOnlyList<AnalyticsParameter>>? Logged;

    /// <summary>Whether the player has agreed: from then on events go to the back end. Off at each start.</summary>
    public static bool Enabled { get => outbox.Takes; set => outbox.Takes = value; }

    /// <summary>The user whose events are logged; empty for nobody's.</summary>
    public static string UserId { get; set; } = "";

    /// <summary>The id by which this installation is known; none without consent.</summary>
    public static async Task<string?> InstanceIdAsync()
    {
        await Task.Yield();
        return Instance;
    }

    /// <summary>Tells that something happened.</summary>
    public static void Log(string name, params IReadOnlyList<AnalyticsParameter> parameters)
    {
        Logged?.Invoke(name, parameters);
        if (!Enabled) return;
        Dictionary<string, object?> values = [];
        foreach (var parameter in parameters) values[parameter.Name] = parameter.Value;
        outbox.Add(new() { ["time"] = App.Clock.GetUtcNow().ToString("O"), ["instance"] = Instance, ["user"] = UserId, ["name"] = name, ["values"] = values });
    }

    static string? Instance
    {
        get
        {
            if (!Enabled) return null;
            if (!Preferences.Has(InstanceKey)) Preferences.SetText(InstanceKey, Guid.NewGuid().ToString("N"));
            return Preferences.GetText(InstanceKey);
        }
    }
}
