namespace TovraSDK;

/// <summary>The picture of another game, and the way there.</summary>
public sealed class Banner : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<Banner>();

    public required Image bannerImg { get; init; }
    public required Button bannerBtn { get; init; }
    public required Label bannerBtnLabel { get; init; }

    /// <summary>Fills the banner.</summary>
    public void CreateBanner(Sprite? sprite, string bundleId, string landingUrl)
    {
        bannerImg.Sprite = sprite;
        var isInstalled = AppRedirect.IsAppInstalled(bundleId);
        bannerBtnLabel.Text = isInstalled ? "Play Now" : "Take a look";
        bannerBtn.Clicked.Clear();
        bannerBtn.Clicked.Add(SoundEffects.PlayClick);
        bannerBtn.Clicked.Add(() => log.LogEvent("app_banner_click", new AnalyticsParameter(isInstalled ? "open_app" : "download_app", bundleId)));
        bannerBtn.Clicked.Add(() =>
        {
            if (bundleId == Device.BundleId) ToggleMoreGamesWindow();
            else AppRedirect.OpenAppOrStoreLink(bundleId, landingUrl, isCrossPromote: true);
        });
    }

    /// <summary>Closes the window with the other games.</summary>
    public void ToggleMoreGamesWindow() => Scenes.FindByName("More Tovra Games")?.Active = false;
}
