namespace TovraSDK;

/// <summary>A page with the clip of another game, and the way there.</summary>
public sealed class Slide : Component
{
    const int kRENDER_TEXTURE_SIZE = 480;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<Slide>();

    Texture? texture;

    public required MoviePlayer videoPlayer { get; init; }
    public required RawImage rawImage { get; init; }
    public required Button slideButton { get; init; }
    public required Label label { get; init; }

    /// <summary>Fills the page.</summary>
    public void CreateSlide(string videoFilePath, string bundleID, string landingUrl)
    {
        Log.Info($"CrossPromotion: CreateVideo({videoFilePath}, {bundleID}, {landingUrl})");
        texture?.Dispose();
        texture = Texture.Blank(kRENDER_TEXTURE_SIZE, kRENDER_TEXTURE_SIZE, "clip");
        var isInstalled = AppRedirect.IsAppInstalled(bundleID);
        label.Text = isInstalled ? "Play Now" : "Take a look";
        slideButton.Clicked.Clear();
        slideButton.Clicked.Add(SoundEffects.PlayClick);
        slideButton.Clicked.Add(() => AppRedirect.OpenAppOrStoreLink(bundleID, landingUrl, isCrossPromote: true));
        slideButton.Clicked.Add(() => log.LogEvent("app_popup_click", new AnalyticsParameter("app_bundle_id", bundleID)));
        slideButton.Clicked.Add(() => log.LogEvent("app_banner_click", new AnalyticsParameter(isInstalled ? "open_app" : "download_app", bundleID)));
        rawImage.Texture = videoPlayer.Target = texture;
        if (!File.Exists(videoFilePath))
        {
            log.LogError($"couldn't create '{Path.GetFileName(videoFilePath)}' - not found");
            return;
        }
        videoPlayer.Source = videoFilePath;
        videoPlayer.Prepare();
    }

    /// <summary>Sets whether the clip begins again at its end.</summary>
    public void ToggleLoop(bool active) => videoPlayer.Loop = active;

    protected override void Destroyed() => texture?.Dispose();
}
