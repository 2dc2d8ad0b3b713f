namespace TovraSDK.Constants;

/// <summary>Web pages that the maker's apps share. They lie on the back end unless the settings name another place.</summary>
public static class URLs
{
    /// <summary>The help centre of the reward layer.</summary>
    public static string TOVRA_SUPPORT => Page(AppFamily.Instance.SupportURL);

    /// <summary>The terms and the privacy of the reward layer.</summary>
    public static string TOVRA_TERMS => Page(AppFamily.Instance.TermsURL);

    /// <summary>The account on the web.</summary>
    public static string TOVRA_CASHOUT_WEB => Page(AppFamily.Instance.CashoutWebURL);

    /// <summary>What players read about inviting friends.</summary>
    public static string TOVRA_REFERRAL => Page(AppFamily.Instance.ReferralURL);

    /// <summary>Where the player's points came from and went.</summary>
    public static string TOVRA_LEDGER => Page(AppFamily.Instance.LedgerURL);

    /// <summary>The same on the back end for trials.</summary>
    public static string TOVRA_LEDGER_STAGING => Page(AppFamily.Instance.StagingLedgerURL);

    /// <summary>The service that knows passwords from break-ins, ending with a slash.</summary>
    public static string BREACHED_PASSWORDS => AppFamily.Instance.BreachedPasswordsURL;

    /// <summary>Where the addresses lie behind which the sign-in with Apple hides the player's own.</summary>
    public static string PRIVATE_RELAY_DOMAIN => AppFamily.Instance.PrivateRelayDomain;

    /// <summary>The page of the event B3, which is over.</summary>
    public static string B3 => Page(AppFamily.Instance.B3URL);

    /// <summary>Where the sign-in with Apple takes place, for this app.</summary>
    public static Uri TOVRA_WEB_AUTH_URI
    {
        get
        {
            var page = new UriBuilder(RemoteConfig.WexlorAppleAuthUrl);
            page.Query = $"{page.Query}&game={Device.BundleId.Replace(".", "")}".TrimStart('&');
            return page.Uri;
        }
    }

    /// <summary>The page of an app in the store.</summary>
    public static string STORE(string bundleId) => Page($"{AppFamily.Instance.StoreURL}?id={Uri.EscapeDataString(bundleId)}");

    /// <summary>The full address of a page; none where there is no page, or no back end yet.</summary>
    internal static string Page(string address) =>
        address != "" && Uri.TryCreate(HostedApp.Address, address, out var page) && page.IsAbsoluteUri ? page.AbsoluteUri : "";
}
