namespace Pelmora.Engine;

/// <summary>The one way to open an address outside the app.</summary>
public static class Links
{
    static Links() => App.OnReset(() => Opener = null);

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
            Log.Warning($"Refused to open \"{address}\" outside the app.");
            return false;
        }
        if (Opener?.Invoke(uri.AbsoluteUri) is true)
            return true;
        Log.Warning($"Nothing here opens \"{address}\".");
        return false;
    }
}
