namespace TovraSDK;

/// <summary>A card with the clip of another game, a title above it and two short texts below.</summary>
public sealed class Polaroid : Component
{
    const int kFALLBACK_WIDTH = 200, kFALLBACK_HEIGHT = 200;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<Polaroid>();

    Texture? _renderTexture;

    public required Label top { get; init; }
    public required Label bottomLeft { get; init; }
    public required Label bottomRight { get; init; }
    public required MoviePlayer videoPlayer { get; init; }
    public required RawImage rawImage { get; init; }
    public required Button button { get; init; }

    /// <summary>Fills the card; a tap opens the game, or else the page.</summary>
    public void CreatePolaroid(FileInfo videoFile, string videoUrl, string landingUrl, string bundleId, string topText, string bottomLeftText, string bottomRightText)
    {
        button.Clicked.Clear();
        AnalyticsParameter way = new("error_code", "null");
        if (bundleId != "")
        {
            var told = AppRedirect.IsAppInstalled(bundleId) ? "open_app" : "download_app";
            OnClick(() => AppRedirect.OpenAppOrStoreLink(bundleId, landingUrl, isCrossPromote: true), new(told, bundleId));
            way = new("open_app", bundleId);
        }
        else if (landingUrl != "")
        {
            way = new("open_url", landingUrl);
            OnClick(() => Pelmora.Engine.Links.Open(landingUrl), way);
        }
        (top.Text, bottomLeft.Text, bottomRight.Text) = (topText, bottomLeftText, bottomRightText);
        videoPlayer.Source = videoFile.FullName;
        videoPlayer.Prepare();
        log.LogEvent("app_polaroid_display", new("title_text", topText), new("body_text", bottomLeftText), new("video_url", videoUrl), way);
    }

    protected override void Created() => videoPlayer.Prepared.Add(OnVideoPrepared);

    /// <summary>While another view hid the card it may have been filled, or a rest of the clip may have ended for good.</summary>
    protected override void Enabled()
    {
        if (videoPlayer.IsPrepared) OnVideoPrepared(videoPlayer);
    }

    protected override void Destroyed() => _renderTexture?.Dispose();

    protected override void AppFocused(bool focused)
    {
        if (!focused || !videoPlayer.IsPrepared) return;
        videoPlayer.Pause();
        videoPlayer.Play();
    }

    void OnClick(Action open, AnalyticsParameter told) => button.Clicked.Add(() =>
    {
        SoundEffects.PlayClick();
        open();
        log.LogEvent("app_polaroid_click", told);
    });

    void OnVideoPrepared(MoviePlayer source)
    {
        var (width, height) = ((int)source.Size.X, (int)source.Size.Y);
        _renderTexture ??= Texture.Blank(width > 0 ? width : kFALLBACK_WIDTH, height > 0 ? height : kFALLBACK_HEIGHT, "polaroid");
        source.Target = rawImage.Texture = _renderTexture;
        source.Play();
    }
}
