using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>A wallet app that takes a cash-out by its invoice. Whoever has an invoice can claim it, so none is ever logged.</summary>
public class LightningWallet : SettingsAsset
{
    /// <summary>What is known of each wallet, by its id, since the app began.</summary>
    public static readonly Dictionary<string, InstallState> WalletInstallationStates = [];

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LightningWallet>();

    static LightningWallet() => App.OnReset(WalletInstallationStates.Clear);

    /// <summary>Whether a wallet is on the device; one that came while the app ran stays recent.</summary>
    public enum InstallState { NotInstalled, Installed, RecentlyInstalled }

    /// <summary>What the player reads.</summary>
    public required string DisplayName { get; init; }

    /// <summary>The app; a wallet without an app has none.</summary>
    public string BundleId { get; init; } = "";

    public Sprite? Icon { get; init; }

    /// <summary>What stands before the invoice in an address that opens the wallet; tried in this order.</summary>
    public IReadOnlyList<string> UrlSchemes { get; init; } = [];

    /// <summary>What the back end knows it by.</summary>
    public required string WalletID { get; init; }

    /// <summary>Its row in the list.</summary>
    public required Template<LightningWalletOptionDisplay> DisplayTemplate { get; init; }

    /// <summary>Its row while a cash-out waits for it.</summary>
    public required Template<LightningWalletOptionDisplay> PendingTemplate { get; init; }

    /// <summary>Its row once it is chosen.</summary>
    public required Template<LightningWalletOptionDisplay> SummaryTemplate { get; init; }

    /// <summary>Whether there is no app behind it.</summary>
    public virtual bool IsPseudoWallet => false;

    /// <summary>Where the player gets the app.</summary>
    public string StoreUrl => IsPseudoWallet ? $"No Url: PseudoWallet {WalletID}" : URLs.STORE(BundleId);

    /// <summary>Asks the device whether the wallet is there.</summary>
    public bool IsInstalled()
    {
        if (IsPseudoWallet) return false;
        var isThere = DeepLinkManager.CreateAppLaunchCommand(BundleId, out var launch);
        launch?.Dispose();
        log.LogWarning($"Wallet {DisplayName} is installed = {isThere}");
        if (!WalletInstallationStates.TryGetValue(WalletID, out var known))
        {
            WalletInstallationStates[WalletID] = isThere ? InstallState.Installed : InstallState.NotInstalled;
            log.LogVerbose($"Wallet {WalletID} is at first {WalletInstallationStates[WalletID]}");
        }
        else if (isThere && known == InstallState.NotInstalled)
        {
            WalletInstallationStates[WalletID] = InstallState.RecentlyInstalled;
            log.Log($"Wallet {WalletID} was recently installed");
        }
        return isThere;
    }

    /// <summary>Whether the wallet is there, but was missing when the app first looked for it.</summary>
    public bool IsRecentlyInstalled() => IsInstalled() && WalletInstallationStates[WalletID] == InstallState.RecentlyInstalled;

    /// <summary>Hands an invoice to the wallet; answers whether that worked.</summary>
    public virtual bool HandleUrl(string lnurl)
    {
        log.Log($"{DisplayName} ({BundleId}) is asked to open an invoice");
        var own = ULogPrefixer.Get(DisplayName);
        if (!IsInstalled())
        {
            own.LogError("wallet is not installed");
            return false;
        }
        foreach (var scheme in UrlSchemes)
        {
            if (TryCreateAndLaunchIntent(scheme + lnurl, BundleId)) return true;
            own.LogError($"failed to open with {scheme} scheme");
        }
        own.LogError("failed to open wallet with every scheme");
        return false;
    }

    /// <summary>Opens an address in an app. A desktop finds the app by the address alone.</summary>
    public static bool TryCreateAndLaunchIntent(string url, string bundleId) => Pelmora.Engine.Links.Open(url, url.Split(':')[0]);
}
