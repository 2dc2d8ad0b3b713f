namespace TovraSDK;

/// <summary>Asks the back end once which of the maker's other games to show, and fetches their pictures and clips.</summary>
public sealed class CrossPromotionCheck : Singleton<CrossPromotionCheck, DefaultFactory<CrossPromotionCheck>>
{
    const string kCROSS_PROMOTE_FUNC = "xPromote_V2";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CrossPromotionCheck>();

    readonly List<CrossPromotionFile> _videoList = [], _smallBannerList = [];

    public CrossPromotionCheck() => (VideoList, SmallBannerList) = (_videoList.AsReadOnly(), _smallBannerList.AsReadOnly());

    /// <summary>The wide picture above the others; empty when there is none.</summary>
    public CrossPromotionFile TopBannerFile { get; private set; }

    /// <summary>The clips, as far as they are fetched.</summary>
    public IReadOnlyList<CrossPromotionFile> VideoList { get; }

    /// <summary>The small pictures.</summary>
    public IReadOnlyList<CrossPromotionFile> SmallBannerList { get; }

    /// <summary>Whether all clips are on the disk.</summary>
    public bool VideosReady { get; private set; }

    /// <summary>Whether all pictures are on the disk.</summary>
    public bool BannersReady { get; private set; }

    protected override void Started() => Initialize();

    async void Initialize()
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            // No screen waits for it.
            var result = await CloudFunctions.CallHttpsFunctionAsync(kCROSS_PROMOTE_FUNC, options: CloudFunctions.DefaultOptions with { IsPatient = true });
            if (token.IsCancellationRequested) return;
            var reply = result.Values;
            reply.LogIfMissingKeys("CrossPromotionCheck::CheckForUpdates: resultData", "banners", "videos");
            var videos = reply.Dictionaries("videos")?.ToList() ?? throw new InvalidDataException("There is no list of videos.");
            await Task.WhenAll(DownloadBanners(reply.DictionaryIfAny("banners"), token), DownloadVideos(videos, token));
        }
        catch (OperationCanceledException)
        {
            log.Log("operation canceled");
        }
        catch (Exception e)
        {
            log.Log(e, "CrossPromotionCheck:Init");
        }
    }

    async Task DownloadBanners(IReadOnlyDictionary<string, object?>? banners, CancellationToken cancelToken)
    {
        ArgumentNullException.ThrowIfNull(banners);
        if (banners.ContainsKey("top"))
        {
            var top = CrossPromotionFile.From(banners.DictionaryIfAny("top"));
            await TovraCache.DownloadAsync(top.Url!);
            if (cancelToken.IsCancellationRequested) return;
            TopBannerFile = top;
        }
        else log.Log("DownloadBanners: no 'top' key found");
        var small = Read(banners.Dictionaries("small") ?? throw new InvalidDataException("There is no list of small banners."));
        _smallBannerList.Clear();
        var files = await Task.WhenAll(small.Select(banner => TovraCache.DownloadAsync(banner.Url!)));
        if (cancelToken.IsCancellationRequested) return;
        if (files.All(file => File.Exists(file.FullName))) _smallBannerList.AddRange(small);
        else log.LogError("DownloadBanners: didn't download all, or one or more not found on disk");
        BannersReady = small.Count == _smallBannerList.Count && !TopBannerFile.IsEmpty();
    }

    async Task DownloadVideos(IEnumerable<IReadOnlyDictionary<string, object?>> videos, CancellationToken cancelToken)
    {
        var files = Read(videos);
        foreach (var video in files)
        {
            await TovraCache.DownloadAsync(video.Url!);
            if (cancelToken.IsCancellationRequested) return;
            _videoList.Add(video);
        }
        VideosReady = files.Count == _videoList.Count;
    }

    static List<CrossPromotionFile> Read(IEnumerable<IReadOnlyDictionary<string, object?>> entries) =>
        [.. entries.Select(CrossPromotionFile.From).Where(file => !file.IsEmpty())];
}
