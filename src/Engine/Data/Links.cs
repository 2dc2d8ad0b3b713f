namespace Pelmora.Engine;

/// <summary>The one way to open an address outside the app, and the links that lead into it.</summary>
public static class Links
{
    static Links() => App.OnReset(() => (Opener, Launch, Arrived) = (null, "", null));

    /// <summary>Hands an address to the operating system as one argument, never through a shell; none while no application runs.</summary>
    internal static Func<string, bool>? Opener { get; set; }

    /// <summary>
    /// Opens an absolute http, https or mailto address, or one of the other schemes named here, outside the app.
    /// Everything else is refused with a log line and answers false, files always.
    /// </summary>
    public static bool Open(string address, params ReadOnlySpan<string> otherSchemes)
    {
        // Some systems take a path such as "/home/x" for an absolute address, of a file.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.IsFile
            || !(uri.Scheme is "http" or "https" or "mailto" || otherSchemes.Contains(uri.Scheme, StringComparer.OrdinalIgnoreCase)))
        {
            Log.Warning($"Refused to open {Shown(uri)} outside the app.");
            return false;
        }
        if (Opener?.Invoke(uri.AbsoluteUri) is true)
            return true;
        Log.Warning($"Nothing here opens {Shown(uri)}.");
        return false;
    }

    // The rest of an address may hold what only its receiver should know.
    static string Shown(Uri? uri) => uri switch
    {
        null => "what isn't an address",
        { Scheme: "http" or "https" } => $"\"{uri.Scheme}://{uri.Host}\"",
        _ => $"\"{uri.Scheme}:\"",
    };

    // Links that lead into the app.

    /// <summary>The link that the app was started with, or that came before anybody listened to <see cref="Arrived"/>; empty without one.</summary>
    public static string Launch { get; private set; } = "";

    /// <summary>Raised on the main thread with each link that leads into the running app.</summary>
    public static event Action<string>? Arrived;

    /// <summary>Whether a text can be a link: it is a whole address, and no file's.</summary>
    public static bool IsLink(string text) => Uri.TryCreate(text, UriKind.Absolute, out var uri) && !uri.IsFile;

    /// <summary>Leads a link into the app.</summary>
    public static void Take(string link)
    {
        if (Arrived is null) Launch = link;
        else Arrived(link);
    }
}
