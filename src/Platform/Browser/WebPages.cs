namespace Pelmora.Platform;

/// <summary>Web pages inside the app. A browser that the player has installed draws them; it starts with the first page.</summary>
public static class WebPages
{
    static readonly (string, string) notYet = ("unknown", "unknown");

    static Task<Browser?>? browser;

    static WebPages() => App.OnReset(() =>
    {
        if (browser is { IsCompletedSuccessfully: true, Result: { } running }) running.Dispose();
        (DrawnByChanged, DrawnBy) = (null, notYet);
        (browser, Maker, Programs) = (null, null, null!);
    });

    /// <summary>Raised when a browser has told what it is.</summary>
    public static event Action? DrawnByChanged;

    /// <summary>The browser that draws the pages. None is started to find out, so it is unknown until it has run.</summary>
    public static (string Program, string Version) DrawnBy
    {
        get;
        internal set
        {
            field = value;
            DrawnByChanged?.Invoke();
        }
    } = notYet;

    /// <summary>Makes the pages in place of a browser, for tests.</summary>
    public static Func<IWebPage>? Maker { get; set; }

    /// <summary>The browsers to try, in this order; one that doesn't work is taken away.</summary>
    public static List<string> Programs { get => field ??= BrowserProgram.Installed(); set; }

    /// <summary>Whether there is a browser. Without one a page counts as loaded at once, but has no picture.</summary>
    public static bool HasBrowser => Maker is not null || Programs.Count > 0;

    /// <summary>Makes an empty page.</summary>
    public static IWebPage Open()
    {
        if (Maker is not null) return Maker();
        if (browser is null or { IsCompleted: true, Result: null or { HasEnded: true } }) browser = Browser.StartAsync(Programs);
        return new BrowserPage(browser);
    }

    /// <summary>Has everything fetched anew that pages have fetched before. Once the browser ends, it keeps nothing anyway.</summary>
    public static void ClearCache()
    {
        if (browser is { IsCompletedSuccessfully: true, Result: { } running }) running.ClearCache();
    }
}
