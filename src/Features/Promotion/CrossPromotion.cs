namespace TovraSDK;

/// <summary>
/// Shows the clips of the maker's other games one after another, each on a page. It lies on the content of the scroll view that turns them.
/// </summary>
public sealed class CrossPromotion : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CrossPromotion>();

    readonly List<MoviePlayer> _videoPlayerList = [];
    Routine? resting;

    static CrossPromotion() => App.OnReset(() => ToNextVideo = delegate { });

    /// <summary>The next clip's turn has come.</summary>
    public static event Action ToNextVideo = delegate { };

    /// <summary>The object above the marks, one for each page.</summary>
    public required SceneObject markerContainer { get; init; }

    /// <summary>A page.</summary>
    public required Template<Slide> slideTemplate { get; init; }

    /// <summary>The mark of a page.</summary>
    public required Template slideMarkerTemplate { get; init; }

    /// <summary>What lies behind the pages, also before there are any.</summary>
    public required SceneObject backdrop { get; init; }

    /// <summary>What turns the pages.</summary>
    public required ScrollSnapRect scroll { get; init; }

    /// <summary>How long all stands still after each clip, in seconds.</summary>
    public float rest { get; init; }

    /// <summary>Plays a clip from its beginning.</summary>
    public void Play(MoviePlayer player)
    {
        Log.Info("Play");
        if (player.Source == "")
        {
            Log.Error("CrossPromotion: Cannot play an empty URL!", this);
            return;
        }
        Log.Info($"CrossPromotion: Playing {player.Source}");
        player.Prepare();
        if (player.IsPlaying) player.Stop();
        player.Play();
    }

    /// <summary>Ends a clip.</summary>
    public void Stop(MoviePlayer player)
    {
        Log.Info("Pause");
        if (player.IsPlaying) player.Stop();
        else Log.Error("CrossPromotion: Cannot stop a video player that isn't playing!", this);
    }

    protected override void Enabled()
    {
        backdrop.Active = true;
        Run(Initialize());
        ScrollSnapRect.OnCurrentPage += CurrentPage;
    }

    protected override void Disabled()
    {
        ScrollSnapRect.OnCurrentPage -= CurrentPage;
        if (backdrop.Alive() is { } alive) alive.Active = false;
    }

    IEnumerator<Wait> Initialize()
    {
        var check = CrossPromotionCheck.Instance;
        while (!check.VideosReady) yield return Wait.NextFrame;
        ResetList();
        Log.Info("CrossPromotion: VideoList is ready, create cross promotion");
        yield return Wait.For(CreateCrossPromotion(check.VideoList));
    }

    void ResetList()
    {
        _videoPlayerList.Clear();
        foreach (var old in Object.Children.Concat(markerContainer.Children).ToArray()) old.DestroyNow();
    }

    IEnumerator<Wait> CreateCrossPromotion(IReadOnlyList<CrossPromotionFile> videos)
    {
        Log.Info("CrossPromotion: CreateCrossPromotion()");
        var download = new WaitForTask<FileInfo[]>(Task.WhenAll(videos.Select(video => TovraCache.DownloadAsync(video.Url!))));
        yield return download;
        if (!download.Success)
        {
            log.Log(download.AwaitedTask.Exception, nameof(CreateCrossPromotion));
            yield break;
        }
        foreach (var (video, file) in videos.Zip(download.Result)) CreateSlide(video, file, isOnly: videos.Count == 1);
        scroll.Init();
        if (_videoPlayerList.Count > 0) Play(_videoPlayerList[0]);
        else Log.Warning("CrossPromotion : CreateCrossPromotion(): no videos in list", this);
    }

    void CreateSlide(CrossPromotionFile videoFile, FileInfo diskFile, bool isOnly)
    {
        Log.Info($"CrossPromotion: CreateVideo ({videoFile})");
        var slide = slideTemplate.Spawn(Object);
        slide.CreateSlide(diskFile.FullName, videoFile.BundleId!, videoFile.LandingUrl!);
        slide.ToggleLoop(isOnly);
        slide.videoPlayer.Ended.Add(EndReached);
        _videoPlayerList.Add(slide.videoPlayer);
        slideMarkerTemplate.Spawn(markerContainer);
    }

    void CurrentPage(int currPage)
    {
        Log.Info($"CurrentPage({currPage})");
        resting?.Stop(); // The player may have turned the page.
        for (var i = 0; i < _videoPlayerList.Count; i++)
        {
            if (i == currPage) _videoPlayerList[i].Play();
            else _videoPlayerList[i].Stop();
        }
    }

    void EndReached(MoviePlayer videoPlayer)
    {
        Log.Info("End reached");
        videoPlayer.Stop(); // The only one would begin again at once.
        resting = After(rest, () =>
        {
            if (videoPlayer.Loop) videoPlayer.Play();
            else ToNextVideo();
        });
    }
}
