using System.Diagnostics;
using System.Globalization;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>What only the device can do or tell. On a desktop this program answers for it.</summary>
public static class Device
{
    const string OwnBundleId = "com.tovra.pelmora", NoId = "00000000-0000-0000-0000-000000000000", UnknownLanguage = "Unknown";

    static readonly Vector3 AtRest = new(0, -1, 0);
    static readonly IReadOnlyDictionary<string, string> nothing = new Dictionary<string, string>();

    static readonly string[] languages =
    [
        "Afrikaans", "Arabic", "Basque", "Belarusian", "Bulgarian", "Catalan", "Czech", "Danish", "Dutch", "English", "Estonian", "Faroese",
        "Finnish", "French", "German", "Greek", "Hebrew", "Hungarian", "Icelandic", "Indonesian", "Italian", "Japanese", "Korean", "Latvian",
        "Lithuanian", "Polish", "Portuguese", "Romanian", "Russian", "Slovak", "Slovenian", "Spanish", "Swedish", "Thai", "Turkish",
        "Ukrainian", "Vietnamese", "Hindi",
    ];

    // Desktops ask whether to end a program that doesn't answer for about five seconds.
    static readonly TimeSpan NoticedAfter = TimeSpan.FromSeconds(10);

    static Device() => App.OnReset(() => (BundleId, LaunchExtras, ExtrasArrived, HasGyroscope, Acceleration) = (OwnBundleId, nothing, null, false, AtRest));

    /// <summary>What the app is known by on the device and to the back end; set only by a test that plays another app.</summary>
    public static string BundleId { get; set; } = OwnBundleId;

    /// <summary>What the back end takes this device for.</summary>
    public static string Platform => "Android";

    /// <summary>Whether the device has the network that the back end needs; the one that comes with the app needs none.</summary>
    public static bool HasNetwork => HostedApp.Address is not { IsLoopback: false } || NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The language that the player has set the device to, by the name that the back end knows, or "Unknown".</summary>
    public static string Language => NameOf(CultureInfo.CurrentUICulture);

    /// <summary>What came along with the start, such as the data of a notification, or came before anybody listened to <see cref="ExtrasArrived"/>.</summary>
    public static IReadOnlyDictionary<string, string> LaunchExtras { get; set; } = nothing;

    /// <summary>Raised on the main thread with what comes along when the running app is started once more, as by a notification.</summary>
    public static event Action<IReadOnlyDictionary<string, string>>? ExtrasArrived;

    /// <summary>Whether the device can tell how it is turned.</summary>
    public static bool HasGyroscope { get; set; }

    /// <summary>What pulls at the device, in units of the earth's gravity.</summary>
    public static Vector3 Acceleration { get; set; } = AtRest;

    /// <summary>Takes in what a start has brought along.</summary>
    public static void TakeExtras(IReadOnlyDictionary<string, string> extras)
    {
        if (ExtrasArrived is null) LaunchExtras = extras;
        else ExtrasArrived(extras);
    }

    /// <summary>
    /// Where the settings say which program an app is: a JSON object from bundle ids to full paths, without which no other app is
    /// known. Ids come from outside, so nothing is ever made of one: it is only looked up here.
    /// </summary>
    public static string ProgramsFile => Path.Combine(Family.Folder, "programs.json");

    /// <summary>The program that an app is on this machine, or none when the app isn't installed.</summary>
    public static string? FindProgram(string bundleId) =>
        Storage.Read(ProgramsFile) is { } settings
        && JsonSerializer.Deserialize(settings, ProgramsFormat.Default.DictionaryStringString)?.GetValueOrDefault(bundleId) is { } program
        && Path.IsPathFullyQualified(program) && File.Exists(program) ? program : null;

    /// <summary>Starts a program that <see cref="FindProgram"/> has found; it outlives this app.</summary>
    public static void StartProgram(string program) =>
        Process.Start(new ProcessStartInfo(program) { WorkingDirectory = Path.GetDirectoryName(program) })?.Dispose();

    /// <summary>The id of this device for all apps: a desktop has none, which is all zeros.</summary>
    public static Task<string> AdvertisingIdAsync() => Task.FromResult(NoId);

    /// <summary>The id of this device for the apps of one maker: a desktop has none, which is all zeros.</summary>
    public static Task<string> AppSetIdAsync() => Task.FromResult(NoId);

    /// <summary>Whether the device can vibrate: a desktop can't.</summary>
    public static bool CanVibrate => false;

    /// <summary>Vibrates once, if the device can.</summary>
    public static void Vibrate() { }

    /// <summary>Holds up the calling thread until the system takes the app for hung.</summary>
    public static void Hang() => Hold(NoticedAfter);

    /// <summary>Ends the process at once, as a fault in native code does: nothing is saved.</summary>
    public static void Crash() => Marshal.ReadByte(unchecked((nint)0xDEAD_0000));

    /// <summary>Holds up the calling thread.</summary>
    public static void Hold(TimeSpan time) => Thread.Sleep(time);

    static string NameOf(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "zh" => culture.Name.Contains("Hant") || culture.Parent.Name.Contains("Hant") ? "ChineseTraditional" : "ChineseSimplified",
        "nb" or "nn" or "no" => "Norwegian",
        "sr" or "hr" or "bs" => "SerboCroatian",
        _ => Array.Find(languages, name => name == Neutral(culture).EnglishName) ?? UnknownLanguage,
    };

    static CultureInfo Neutral(CultureInfo culture) => culture.IsNeutralCulture ? culture : culture.Parent;
}

[System.Text.Json.Serialization.JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class ProgramsFormat : System.Text.Json.Serialization.JsonSerializerContext;
