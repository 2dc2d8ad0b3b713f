namespace TovraSDK;

// The ad at the lower edge of the picture.
public sealed partial class AdMediator
{
    static bool _allowBanners = true;

    /// <summary>Whether a banner is on screen.</summary>
    public static bool BannerAdActive => IsCreated && Instance.BannerAdController is { AdVisible: true };

    /// <summary>Allows banners or forbids them; either way the one on screen leaves, and only the next <see cref="ShowBanner"/> brings another.</summary>
    public static void EnableBanners(bool bannersAllowed)
    {
        _allowBanners = bannersAllowed;
        if (!IsShuttingDown && BannerAdActive) Instance.DismissBanner();
    }

    /// <summary>Shows a banner, if there may be one.</summary>
    public void ShowBanner()
    {
        if (IsAbleToShowAd(AdType.Banner))
        {
            _log.Log(BannerAdController!.Show(_customData) ? "ShowBanner() - banner ad shown" : "ShowBanner() - banner ad NOT shown");
            return;
        }
        _log.Log("ShowBanner() - banner ad not shown");
        if (IsAdNa(AdType.Banner)) ULog.LogEvent("ad_id_is_na", "ad_type", AdType.Banner.ToString());
    }

    /// <summary>Takes the banner away.</summary>
    public void DismissBanner()
    {
        if (IsReady) BannerAdController!.Hide();
    }
}
