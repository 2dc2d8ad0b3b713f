namespace TovraSDK;

/// <summary>What the app tells about its use and its crashes: nothing before the player has agreed to the terms.</summary>
public static class Tracking
{
    static Tracking() => App.OnReset(() => (CloudInstanceId, CloudPseudoId, AnalyticsEnabled) = ("", "", false));

    /// <summary>The address of this install for push messages; empty until known.</summary>
    public static string CloudInstanceId { get; private set; } = "";

    /// <summary>The id of this install in the analytics; empty until known.</summary>
    public static string CloudPseudoId { get; private set; } = "";

    /// <summary>Whether analytics and crash reports are collected.</summary>
    public static bool AnalyticsEnabled { get; private set; }

    /// <summary>Prepares the tracking; it begins when the terms are agreed.</summary>
    public static Task InitializeAsync() => Task.CompletedTask;

    /// <summary>Switches analytics and crash reports on or off.</summary>
    public static void SetAnalyticsEnabled(bool tf) => AnalyticsEnabled = tf;
}
