using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>Opens the pages about terms and help, in the player's own browser.</summary>
public sealed class WebpageBrowser : SingleInstance<WebpageBrowser>
{
    const string TermsEvent = "clicked_termsprivacy", SupportEvent = "clicked_support";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<WebpageBrowser>();

    /// <summary>Opens the terms of the game.</summary>
    public void OnTermsButtonClicked() => Open(GameConfig.TermsURL, TermsEvent);

    /// <summary>Opens the terms of the reward layer.</summary>
    public void OnTovraTermsButtonClicked() => Open(URLs.TOVRA_TERMS, TermsEvent);

    /// <summary>Opens the terms as the dashboard shows them.</summary>
    public void OnDashboardTermsButtonClicked() => Open(GameConfig.DashboardTermsURL, TermsEvent);

    /// <summary>Opens the help centre.</summary>
    public void OnSupportButtonClicked() => Open(GameConfig.SupportURL, SupportEvent);

    /// <summary>Opens any page, and writes that into the log.</summary>
    public void OpenCustomURL(string url)
    {
        log.LogLong($"Opening URL: {url}");
        OpenPage(url);
    }

    /// <summary>Opens any page.</summary>
    public void OpenPage(string url) => Links.Open(url);

    /// <summary>Has the pages fetched anew that the game shows itself.</summary>
    public void OnClearCacheClicked() => WebPages.ClearCache();

    void Open(string url, string eventName)
    {
        SoundEffects.PlayClick();
        log.LogEvent(eventName, new AnalyticsParameter("generic_string_param", 1));
        OpenCustomURL(url);
    }
}
