using System.Web;

namespace TovraSDK;

/// <summary>Links as log lines show them: a code in a link is worth something to whoever reads it.</summary>
public static class MaskedLinks
{
    const string CodeKey = "tovra_code";

    extension(string link)
    {
        /// <summary>The link without its code, also where that lies in another link within this one.</summary>
        public string WithMaskedCode
        {
            get
            {
                if (!HoldsCode(link)) return link;
                var query = link.IndexOf('?') + 1;
                var parts = HttpUtility.HtmlDecode(link[query..]).Split('&');
                return link[..query] + string.Join('&', parts.Select(part => HoldsCode(part) ? part[..(part.IndexOf('=') + 1)] + '…' : part));
            }
        }
    }

    static bool HoldsCode(string text) => HttpUtility.HtmlDecode(HttpUtility.UrlDecode(text)).Contains(CodeKey, StringComparison.OrdinalIgnoreCase);
}
