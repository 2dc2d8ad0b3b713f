namespace Pelmora.Platform;

/// <summary>What only the device can do or tell. On a desktop this program answers for it.</summary>
public static class Device
{
    // Desktops ask whether to end a program that doesn't answer for about five seconds.
    static readonly TimeSpan NoticedAfter = TimeSpan.FromSeconds(10);

    /// <summary>What shows web pages inside the app: the app itself.</summary>
    public static string WebViewPackage => "Pelmora";

    /// <summary>The version of what shows web pages inside the app.</summary>
    public static string WebViewVersion => App.Version;

    /// <summary>Holds up the calling thread until the system takes the app for hung.</summary>
    public static void Hang() => Hold(NoticedAfter);

    /// <summary>Holds up the calling thread.</summary>
    public static void Hold(TimeSpan time) => Thread.Sleep(time);
}
