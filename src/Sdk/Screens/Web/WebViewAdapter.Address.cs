using System.Text;
using System.Web;

namespace TovraSDK;

// What pages are told: which game this is in the address, who plays in two headers.
public sealed partial class WebViewAdapter
{
    const string Empty = "about:blank";

    string AddQuery(string url, IReadOnlyDictionary<string, string>? parameters)
    {
        var pairs = includeGameInfoInQueryParameters ? GameInfoDictionary.GetGameInfo(parameters) : parameters ?? new Dictionary<string, string>();
        var address = new StringBuilder(url);
        if (!url.EndsWith('/')) address.Append('/');
        var sign = '?';
        foreach (var (key, value) in pairs)
        {
            address.Append(sign).Append(HttpUtility.UrlEncode(key)).Append('=').Append(HttpUtility.UrlEncode(value));
            sign = '&';
        }
        var text = address.ToString();
        if (!Uri.IsWellFormedUriString(text, UriKind.RelativeOrAbsolute)) log.LogWarning($"URI is not well formed: {text.WithMaskedCode}");
        return text;
    }

    /// <summary>Proves who plays; without somebody, or without a connection, pages load all the same.</summary>
    static async Task<Dictionary<string, string>> GetAuthHeadersAsync()
    {
        try
        {
            var user = await Auth.GetUser();
            if (await user.GetIdTokenAsync(false) is { Length: > 0 } token) return new() { ["Authorization"] = $"Bearer {token}", ["Tovra-Auth"] = $"Bearer {token}" };
        }
        catch (Exception e)
        {
            if (!e.IsExit()) log.Log(e, nameof(GetAuthHeadersAsync));
        }
        log.LogError("GetAuthHeadersAsync: failed to get token");
        return [];
    }

    /// <summary>Keeps the page from the domains that the back end names.</summary>
    async Task BlockDomainsAsync(WebView view, CancellationToken cancel)
    {
        if (view.KnowsBlockedDomains) return;
        await RemoteConfig.WaitForReadyAsync(cancel);
        foreach (var domain in RemoteConfig.WebViewBlacklistedDomains)
        {
            try
            {
                view.Page.Block(new Uri(domain).Host);
            }
            catch (UriFormatException e)
            {
                console.LogError($"failed to add blacklisted domain '{domain}': {e.Message}");
            }
        }
        view.KnowsBlockedDomains = true;
    }
}
