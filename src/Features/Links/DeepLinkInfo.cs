using System.Web;
using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>A link that led into the app.</summary>
public sealed class DeepLinkInfo(Uri uri)
{
    static readonly string[] GeneralSelfSchemes = ["msgcenter", "app", "tovrafimessage"];
    static readonly ICustomLogger log = ULogPrefixer.Get<DeepLinkInfo>();

    readonly Lazy<Dictionary<string, string>> parameters = new(() => Read(uri.Query));

    /// <summary>The address of the link.</summary>
    public Uri LinkUri { get; } = uri ?? throw new ArgumentNullException(nameof(uri));

    /// <summary>The host of the link, which names an action where the link is the app's own.</summary>
    public string Host => LinkUri.Host;

    /// <summary>Whether the link is meant for this app.</summary>
    public bool TargetsSelf => GeneralSelfSchemes.Append(AppRedirect.GetUrlSchemeFromBundleId(Device.BundleId)).Contains(LinkUri.Scheme, StringComparer.OrdinalIgnoreCase)
        || (GameUnique.DEEP_LINK_DOMAINS.PerApp.TryGetValue(Device.BundleId, out var domains)
            && (domains.Contains(Host, StringComparer.OrdinalIgnoreCase) || IsTestLoop));

    /// <summary>Whether a test lab sent the link.</summary>
    public bool IsTestLoop => LinkUri.ToString().StartsWith(TestLoops.CompanionAddress, StringComparison.Ordinal) || TestLoops.LinkSchemes.Contains(LinkUri.Scheme);

    /// <summary>Whether the link is meant for this app and names one of the maker's apps, as links between these do.</summary>
    public bool SourceWasOtherGame => TargetsSelf && GameUnique.APP_BUNDLE_ID.ALL_BUNDLE_IDS.Any(id => AppRedirect.GetUrlSchemeFromBundleId(id) == Host);

    /// <summary>The link as the log may show it.</summary>
    public string LogText => ToString().WithMaskedCode;

    /// <summary>Reads a link; one that is no whole address is logged, and fails.</summary>
    public static DeepLinkInfo Create(string deepLink)
    {
        if (string.IsNullOrEmpty(deepLink)) throw new ArgumentNullException(nameof(deepLink));
        try
        {
            return new(new(deepLink, UriKind.Absolute));
        }
        catch (UriFormatException)
        {
            log.LogError($"failed to create DeepLinkInfo, format invalid: '{deepLink.WithMaskedCode}'");
            throw;
        }
    }

    /// <summary>Whether the link asks this app to do something with a code, such as "redeemReferralCode".</summary>
    internal bool AsksFor(string action) => TargetsSelf && TryGetValue("tovra_action", out var asked) && asked == action;

    /// <summary>The code with which the app shall do what the link asks for.</summary>
    internal bool TryGetCode([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? code) => TryGetValue("tovra_code", out code);

    /// <summary>A value from the link's query.</summary>
    public bool TryGetValue(string key, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? value) => parameters.Value.TryGetValue(key, out value);

    /// <summary>The whole address of the link, with any code in it; for the log there is <see cref="LogText"/>.</summary>
    public override string ToString() => LinkUri.ToString();

    // A part without "=" has no key.
    static Dictionary<string, string> Read(string query)
    {
        var values = HttpUtility.ParseQueryString(HttpUtility.HtmlDecode(query));
        return values.AllKeys.OfType<string>().ToDictionary(key => key, key => values[key] ?? "");
    }
}
