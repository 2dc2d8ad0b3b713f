using System.Text;
using System.Web;

namespace TovraSDK;

/// <summary>What web pages are told: in the address which game this is, in two headers who plays.</summary>
static class PageRequest
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<WebViewAdapter>();
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>The address with what the page is told.</summary>
    public static string AddQuery(string url, IEnumerable<KeyValuePair<string, string>> pairs)
    {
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
    public static async Task<Dictionary<string, string>> GetAuthHeadersAsync()
    {
        try
        {
            var user = await Auth.GetUser();
            var token = await user.GetIdTokenAsync(false).WaitAsync(patience, App.Clock);
            if (token != "") return new() { ["Authorization"] = $"Bearer {token}", ["Tovra-Auth"] = $"Bearer {token}" };
        }
        catch (Exception e)
        {
            if (!e.IsExit()) log.Log(e, nameof(GetAuthHeadersAsync));
        }
        log.LogError("GetAuthHeadersAsync: failed to get token");
        return [];
    }
}
