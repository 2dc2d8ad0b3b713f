namespace TovraSDK;

/// <summary>Makes a scroll view turn pages: each child of its content is one, as large as the view.</summary>
public sealed partial class ScrollSnapRect : Component, IDrag
{
    readonly List<Vector2> pagePositions = [];
    ScrollView view = null!;
    SceneObject? container;
    int pageCount, currentPage, pageLength;
    bool horizontal, initialized, listens;

    /// <summary>Tells the page that is selected now in any of these views.</summary>
    public static event Action<int> OnCurrentPage = delegate { };

    static ScrollSnapRect() => App.OnReset(() => OnCurrentPage = delegate { });

    public int startingPage { get; init; }

    /// <summary>A drag that took less time than this turns one page, in seconds.</summary>
    public float fastSwipeThresholdTime { get; init; } = 0.3f;

    /// <summary>How far such a drag goes at least.</summary>
    public int fastSwipeThresholdDistance { get; init; } = 100;

    /// <summary>How fast a page glides to its place: the part of the way left that it goes in a second.</summary>
    public float decelerationRate { get; init; } = 10;

    public Button? prevButton { get; init; }
    public Button? nextButton { get; init; }

    /// <summary>What marks the other pages.</summary>
    public Sprite? unselectedPage { get; init; }

    /// <summary>What marks the selected page.</summary>
    public Sprite? selectedPage { get; init; }

    /// <summary>The object above the marks, one for each page.</summary>
    public SceneObject? pageSelectionIcons { get; init; }

    /// <summary>Places the pages, and shows the first one.</summary>
    public void Init()
    {
        view = Get<ScrollView>()!;
        container = view.Content;
        pageCount = container?.Children.Count ?? 0;
        if (pageCount == 0)
        {
            Log.Info("ScrollSnapRect: Init() - no children in container");
            return;
        }
        Log.Info("ScrollSnapRect: Init()");
        horizontal = view.Horizontal || !view.Vertical;
        if (view.Horizontal == view.Vertical) Log.Warning("Confusing setting of horizontal/vertical direction. Default set to horizontal.", this);
        gliding = false;
        PlacePages();
        SetPage(startingPage);
        FindMarks();
        SetPageSelection(startingPage);
        if (!listens)
        {
            listens = true;
            nextButton?.Clicked.Add(NextScreen);
            prevButton?.Clicked.Add(PreviousScreen);
        }
        Log.Info($"Page count: {pageCount}");
        initialized = true;
    }

    /// <summary>Shows a page at once.</summary>
    public void SetPage(int aPageIndex)
    {
        currentPage = Math.Clamp(aPageIndex, 0, pageCount - 1);
        container!.Area!.Position = pagePositions[currentPage];
    }

    /// <summary>The page that is nearest to the middle of the view.</summary>
    public int GetNearestPage()
    {
        var nearest = currentPage;
        var way = float.PositiveInfinity;
        for (var i = 0; i < pagePositions.Count; i++)
        {
            if (Vector2.DistanceSquared(container!.Area!.Position, pagePositions[i]) is var distance && distance < way) (nearest, way) = (i, distance);
        }
        return nearest;
    }

    /// <inheritdoc/>
    protected override void Started() => Init();

    /// <inheritdoc/>
    protected override void Enabled() => CrossPromotion.ToNextVideo += NextScreen;

    /// <inheritdoc/>
    protected override void Disabled()
    {
        CrossPromotion.ToNextVideo -= NextScreen;
        initialized = false;
    }

    /// <summary>Keeps the page in view when the view has another size.</summary>
    protected override void Resized()
    {
        if (!initialized) return;
        PlacePages();
        SetPage(currentPage);
    }

    void PlacePages()
    {
        var size = Object.Area!.Size;
        pageLength = (int)(horizontal ? size.X : size.Y);
        var (along, whole) = (horizontal ? Vector2.UnitX : -Vector2.UnitY, pageLength * pageCount);
        var area = container!.Area!;
        area.AnchorMin = area.AnchorMax = area.Pivot = new(0.5f);
        area.Size = Vector2.Abs(along) * whole;
        pagePositions.Clear();
        for (var i = 0; i < pageCount; i++)
        {
            var place = along * (i * pageLength - whole / 2 + pageLength / 2);
            container.Children[i].LocalPosition = place;
            pagePositions.Add(-place);
        }
    }
}
