using System.Globalization;

namespace TovraSDK;

/// <summary>Shows a card for another game, if the back end has one to show; otherwise its object goes.</summary>
public sealed class PolaroidAd : Component
{
    const string kPOLAROID_FUNCTION = "getPolaroid_V3";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PolaroidAd>();

    CallResult? _existingData;
    Polaroid? _polaroidInstance;
    bool _busyFetchingPolaroidData;

    /// <summary>The card.</summary>
    public required Template<Polaroid> polaroidTemplate { get; init; }

    /// <summary>Asks the back end what to show, once, and shows it.</summary>
    public async void InitializePolaroid()
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        _busyFetchingPolaroidData = true;
        try
        {
            _existingData ??= await CloudFunctions.CallHttpsFunctionAsync(kPOLAROID_FUNCTION, new() { ["placement"] = "dashboard" },
                CloudFunctions.DefaultOptions with { IsPatient = true });
            if (token.IsCancellationRequested) return;
            if (_existingData.Values is { Count: > 0 } data) await Show(data, token);
            else
            {
                log.LogWarning("InitializePolaroid: no data. Probably no party power on any game left.");
                Object.Destroy();
            }
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("InitializePolaroid - task was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(InitializePolaroid));
            if (!IsDestroyed) Object.Destroy();
        }
        finally
        {
            _busyFetchingPolaroidData = false;
        }
    }

    /// <summary>Shows a card in place of the one before.</summary>
    public void CreatePolaroid(FileInfo videoFile, string videoUrl, string landingUrl, string bundleId, string topText, string bottomLeftText, string bottomRightText)
    {
        DestroyPolaroidIfPresent();
        _polaroidInstance = polaroidTemplate.Spawn(Object);
        _polaroidInstance.CreatePolaroid(videoFile, videoUrl, landingUrl, bundleId, topText, bottomLeftText, bottomRightText);
    }

    /// <summary>Takes the card away, if there is one.</summary>
    public void DestroyPolaroidIfPresent()
    {
        _polaroidInstance.Alive()?.Object.Destroy();
        _polaroidInstance = null;
    }

    protected override void Enabled() => Run(WaitForRewards());

    IEnumerator<Wait> WaitForRewards()
    {
        while (!UserDataManager.IsCreated || UserDataManager.Instance.UserRewardConfig is null) yield return Wait.NextFrame;
        if (!_busyFetchingPolaroidData && _polaroidInstance is null) InitializePolaroid();
    }

    async Task Show(IReadOnlyDictionary<string, object?> data, CancellationToken token)
    {
        data.CheckHasKeys(missing => log.LogError($"missing keys {missing}"),
            "videourl", "toptext", "bottomlefttext", "bottomrighttext");
        var videoUrl = Text(data["videourl"]);
        var (topText, left, right) = (Text(data["toptext"]), Text(data["bottomlefttext"]), Text(data["bottomrighttext"]));
        var (landingUrl, bundleId) = (Text(data.GetValueOrDefault("landingurl")), Text(data.GetValueOrDefault("bundleid")));
        var file = await TovraCache.DownloadAsync(videoUrl);
        if (token.IsCancellationRequested) return;
        if (!File.Exists(file.FullName)) throw new FileNotFoundException($"failed to download '{videoUrl}'");
        if (SceneChecker.IsInDashboard) CreatePolaroid(file, videoUrl, landingUrl, bundleId, topText, left, right);
        else log.LogWarning("InitializePolaroid - no longer in dashboard. Aborting");
    }

    static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
