/*
 * Builds a panel of advertised games from downloaded pictures and animates it when its button is
 * clicked. Initialize starts CreateBanners, which waits for CrossPromotionCheck, then runs
 * CreateGroup for the wide banner and for each pair of small ones. CreateGroup appends a finished
 * row to _bannerTransformsList, which PopButtons later reads to start one Pop routine per banner.
 * Created has to run before CreateBanners, because it fetches the CrossPromotionCheck that the
 * routine polls.
 */
namespace TovraSDK;

/// <summary>
/// Fills the panel with the maker's other games: a wide banner, below it rows of two. Until that is done, the way there stays hidden.
/// It lies on an object that stays active.
/// </summary>
public sealed class TovraGamesHandler : Component
{
    const float kBUTTON_POP_INITIAL_DELAY = 0.15f, kBUTTON_POP_DELAY = 0.08f, kBUTTON_POP_TIME = 0.15f;
    const float kBUTTON_POP_IN = 0.7f, kBUTTON_POP_OUT = 1.08f;
    const float PixelsPerUnit = 100;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<TovraGamesHandler>();

    /// <summary>
    /// One array for each row that has at least one banner, in the order the rows were made, which
    /// is also the order they pop in.
    /// </summary>
    readonly List<SceneObject[]> _bannerTransformsList = [];
    /// <summary>
    /// Textures from the finished downloads, kept here so that Destroyed can dispose of them.
    /// </summary>
    readonly List<Texture> pictures = [];
    readonly List<Routine> pops = [];
    CrossPromotionCheck _crossPromotionCheck = null!;
    bool _initializing;

    /// <summary>The button that opens the panel.</summary>
    public required SceneObject moreTovraGamesButton { get; init; }

    /// <summary>The object above the rows.</summary>
    public required SceneObject tovraGamesContainer { get; init; }

    public required Template<Banner> topBannerTemplate { get; init; }
    public required Template<Banner> smallBannerTemplate { get; init; }
    public required Template mainBannerGroupTemplate { get; init; }
    public required Template smallBannerGroupTemplate { get; init; }

    /// <summary>Fills the panel as soon as the pictures are there; only the first time.</summary>
    public void Initialize()
    {
        // The flag is not reset, so a later call does nothing even if the first one found no
        // games.
        if (_initializing) return;
        _initializing = true;
        Run(CreateBanners());
    }

    /// <summary>Lets the banners pop up, one row after another.</summary>
    public void PopButtons()
    {
        Log.Info($"<color=cyan>TovraGamesHandler</color> PopButtons: {_bannerTransformsList.Count} buttons to pop");
        // A second click may come while banners still wait or grow; without the stop, two routines
        // would scale the same banner.
        foreach (var pop in pops) pop.Stop();
        pops.Clear();
        var delay = kBUTTON_POP_INITIAL_DELAY;
        foreach (var group in _bannerTransformsList)
        {
            // Added before the row starts: the first row waits 0.15 + 0.08 = 0.23 s, the second
            // 0.31 s. Banners of one row share the delay.
            delay += kBUTTON_POP_DELAY;
            foreach (var banner in group)
            {
                banner.Active = false;
                pops.Add(Run(Pop(banner, delay)));
            }
        }
    }

    protected override void Created()
    {
        _crossPromotionCheck = CrossPromotionCheck.Instance;
        moreTovraGamesButton.Get<Button>()?.Clicked.Add(PopButtons);
        moreTovraGamesButton.Active = false;
    }

    protected override void Destroyed()
    {
        foreach (var picture in pictures) picture.Dispose();
    }

    static IEnumerator<Wait> Pop(SceneObject banner, float delay)
    {
        yield return Wait.Seconds(delay);
        banner.Active = true;
        // Grows from 0.7 to 1.08, then settles at 1, 0.15 s each. Rows start only 0.08 s apart, so
        // neighbouring rows overlap.
        yield return banner.ScaleTo(kBUTTON_POP_OUT, kBUTTON_POP_TIME, from: kBUTTON_POP_IN).Play();
        yield return banner.ScaleTo(1, kBUTTON_POP_TIME).Play();
    }

    IEnumerator<Wait> CreateBanners()
    {
        while (!_crossPromotionCheck.BannersReady) yield return Wait.NextFrame;
        var (top, small) = (_crossPromotionCheck.TopBannerFile, _crossPromotionCheck.SmallBannerList);
        if (top.IsEmpty() || small.Count == 0)
        {
            Log.Info("No tovra games to advertise");
            yield break;
        }
        // A failed download is only logged here, and the small rows are still made.
        yield return Wait.For(CreateGroup(mainBannerGroupTemplate, topBannerTemplate, [top], e =>
        {
            log.LogError("couldn't create top banner because download failed");
            log.Log(e, "CreateTopBanner");
        }));
        // Five small banners give rows of 2, 2 and 1.
        foreach (var pair in small.Chunk(2))
            yield return Wait.For(CreateGroup(smallBannerGroupTemplate, smallBannerTemplate, pair, e => log.Log(e, "CreateSmallBanners")));
        moreTovraGamesButton.Active = true;
        Log.Info($"Check after reset: \nurl: {top.Url}\nbundle: {top.BundleId}\nlanding url: {top.LandingUrl}");
    }

    /// <summary>Makes a row; a banner without its picture is left out.</summary>
    IEnumerator<Wait> CreateGroup(Template groupTemplate, Template<Banner> template, CrossPromotionFile[] files, Action<Exception?> failed)
    {
        var downloads = Array.ConvertAll(files, file => new WaitForTextureDownload(file.Url!));
        foreach (var download in downloads) yield return download;
        SceneObject? group = null;
        List<SceneObject> banners = [];
        foreach (var (file, download) in files.Zip(downloads))
        {
            if (!download.Success)
            {
                failed(download.AwaitedTask.Exception);
                continue;
            }
            pictures.Add(download.Result);
            // The row object is spawned for the first picture that arrived, so a row whose
            // downloads all failed leaves nothing in the container.
            var banner = template.Spawn(group ??= groupTemplate.Spawn(tovraGamesContainer));
            banner.CreateBanner(download.Result.ToSprite(PixelsPerUnit), file.BundleId!, file.LandingUrl!);
            banners.Add(banner.Object);
        }
        if (banners.Count > 0) _bannerTransformsList.Add([.. banners]);
    }
}
