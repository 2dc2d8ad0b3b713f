using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Pelmora.Platform;

/// <summary>What only the device can do or tell. On a desktop this program answers for it.</summary>
public static partial class Device
{
    const string OwnBundleId = "com.tovra.pelmora";

    // Desktops ask whether to end a program that doesn't answer for about five seconds.
    static readonly TimeSpan NoticedAfter = TimeSpan.FromSeconds(10);

    static Device() => App.OnReset(() => (BundleId, LaunchExtras, HasGyroscope, Acceleration) = (OwnBundleId, null, false, AtRest));

    /// <summary>What the app is known by on the device and to the back end; set only by a test that plays another app.</summary>
    public static string BundleId { get; set; } = OwnBundleId;

    /// <summary>What the back end takes this device for.</summary>
    public static string Platform => "Android";

    /// <summary>Whether the device has the network that the back end needs; the one that comes with the app needs none.</summary>
    public static bool HasNetwork => HostedApp.Address is not { IsLoopback: false } || NetworkInterface.GetIsNetworkAvailable();

    /// <summary>What shows web pages inside the app: the app itself.</summary>
    public static string WebViewPackage => "Pelmora";

    /// <summary>The version of what shows web pages inside the app.</summary>
    public static string WebViewVersion => App.Version;

    /// <summary>Vibrates once; a desktop can't.</summary>
    public static void Vibrate() { }

    /// <summary>Holds up the calling thread until the system takes the app for hung.</summary>
    public static void Hang() => Hold(NoticedAfter);

    /// <summary>Ends the process at once, as a fault in native code does: nothing is saved.</summary>
    public static void Crash() => Marshal.ReadByte(unchecked((nint)0xDEAD_0000));

    /// <summary>Holds up the calling thread.</summary>
    public static void Hold(TimeSpan time) => Thread.Sleep(time);
}
