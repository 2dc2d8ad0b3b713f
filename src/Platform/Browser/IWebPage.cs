namespace Pelmora.Platform;

/// <summary>
/// A web page inside the app. All events come on the main thread. The page that was loaded last, and others of its site, can post messages and
/// have links of their own kind; other sites and frames can't.
/// </summary>
public interface IWebPage : IPage, IDisposable
{
    /// <summary>The page has posted a text, with <c>postToApp(text)</c>.</summary>
    event Action<string> Posted;

    /// <summary>A link leads to neither a web page nor anywhere else that a browser goes; it was not followed.</summary>
    event Action<string> Hooked;

    /// <summary>The page begins to load; told with its address, as by the next ones.</summary>
    event Action<string> Started;

    /// <summary>The page that was asked for, or gone back to, has loaded.</summary>
    event Action<string> Loaded;

    /// <summary>The server refused the page; told with its status.</summary>
    event Action<string> Refused;

    /// <summary>The page can't be had for another reason, such as no connection.</summary>
    event Action<string> Failed;

    /// <summary>The browser has crashed or hangs: this page shows nothing any more.</summary>
    event Action Ended;

    /// <summary>Whether there is a page to go back to.</summary>
    bool CanGoBack { get; }

    /// <summary>Whether pictures of the page are made.</summary>
    bool IsShown { get; set; }

    /// <summary>What lies behind a page that has no background.</summary>
    Color Background { set; }

    /// <summary>What is sent along to the site of the address that was loaded last, and to no other.</summary>
    IReadOnlyDictionary<string, string> Headers { set; }

    /// <summary>Loads a web page, or "about:blank".</summary>
    void Load(string address);

    /// <summary>Goes back to the page before.</summary>
    void GoBack();

    /// <summary>Ends loading.</summary>
    void Stop();

    /// <summary>Loads nothing from a host any more.</summary>
    void Block(string host);

    /// <summary>Sets how many pixels the page has.</summary>
    /// <param name="size">Width and height in pixels.</param>
    /// <param name="zoom">How many pixels one of a style sheet takes.</param>
    void Resize(Vector2 size, float zoom);
}
