namespace TovraSDK;

/// <summary>Makes a scroll view turn pages: each child of its content is one, as large as the view.</summary>
public sealed class ScrollSnapRect : Component, IDrag
{
    // What is nearer than half a unit has arrived.
    const float Near = 0.25f;

    readonly List<Vector2> pagePositions = [];
    ScrollView view = null!;
    SceneObject? container;
    int pageCount, currentPage, pageLength;
    bool horizontal, initialized, listens;
    readonly List<Image?> marks = [];
    int selected;
    Vector2 target, dragStart;
    double dragBegan;
    bool gliding;

    static ScrollSnapRect() => App.OnReset(() => OnCurrentPage = delegate { });

    /// <summary>Tells the page that is selected now in any of these views.</summary>
    public static event Action<int> OnCurrentPage = delegate { };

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

    protected override void Started() => Init();

    protected override void Enabled() => CrossPromotion.ToNextVideo += NextScreen;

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

    // The marks of the pages.

    /// <summary>Marks a page as the selected one, and tells so if it is another.</summary>
    public void SetPageSelection(int aPageIndex)
    {
        if (aPageIndex == selected) return;
        if (marks.Count > 0)
        {
            if (selected >= 0) Mark(selected, unselectedPage!);
            Mark(aPageIndex, selectedPage!);
        }
        OnCurrentPage(selected = aPageIndex);
    }

    void FindMarks()
    {
        marks.Clear();
        if (selectedPage is null || unselectedPage is null) return;
        if (pageSelectionIcons?.Children is not { } icons || icons.Count != pageCount)
        {
            Log.Warning("Different count of pages and selection icons - will not show page selection", this);
            return;
        }
        selected = -1;
        foreach (var icon in icons)
        {
            if (icon.Get<Image>() is null) Log.Warning($"Page selection icon at position {marks.Count} is missing Image component", this);
            marks.Add(icon.Get<Image>());
            icon.LocalScale = Vector2.One;
        }
    }

    void Mark(int page, Sprite sprite)
    {
        if (marks[page] is not { } mark) return;
        mark.Sprite = sprite;
        mark.UseNaturalSize();
    }

    // How pages are turned.

    /// <summary>Turns to the next page, and from the last one to the first.</summary>
    public void NextScreen()
    {
        Log.Info($"Current page: {currentPage}");
        Log.Info($"Page count: {pageCount}");
        var next = currentPage + 1 < pageCount ? currentPage + 1 : 0;
        Log.Info($"next screen is {(next == 0 ? 1 : next)}");
        LerpToPage(next);
    }

    /// <summary>Turns to the page before, and from the first one to the last.</summary>
    public void PreviousScreen() => LerpToPage(currentPage > 0 ? currentPage - 1 : pageCount);

    /// <summary>Glides to a page.</summary>
    public void LerpToPage(int aPageIndex)
    {
        Log.Info($"Go to page {aPageIndex}");
        if (pageCount == 0) return;
        currentPage = Math.Clamp(aPageIndex, 0, pageCount - 1);
        (target, gliding) = (pagePositions[currentPage], true);
    }

    public void BeginDrag(Pointer pointer)
    {
        if (!initialized) return;
        // Here the view hasn't moved its content yet; a quick swipe can be a single step.
        (gliding, dragBegan, dragStart) = (false, Time.RealNow, container!.Area!.Position);
    }

    public void Drag(Pointer pointer)
    {
        if (initialized && marks.Count > 0) SetPageSelection(GetNearestPage());
    }

    public void EndDrag(Pointer pointer)
    {
        if (!initialized) return;
        var way = dragStart - container!.Area!.Position;
        var distance = horizontal ? way.X : -way.Y;
        var isFast = Time.RealNow - dragBegan < fastSwipeThresholdTime && MathF.Abs(distance) > fastSwipeThresholdDistance && MathF.Abs(distance) < pageLength;
        if (!isFast) LerpToPage(GetNearestPage());
        else if (distance > 0) NextScreen();
        else PreviousScreen();
    }

    protected override void Step()
    {
        if (!initialized || !gliding) return;
        view.Velocity = Vector2.Zero; // The view would coast on after a drag.
        var area = container!.Area!;
        area.Position = Vector2.Lerp(area.Position, target, Math.Clamp(decelerationRate * Time.Delta, 0, 1));
        if (Vector2.DistanceSquared(area.Position, target) < Near)
        {
            Log.Info($"lerpTo {target}");
            area.Position = target;
            gliding = false;
        }
        if (marks.Count > 0) SetPageSelection(GetNearestPage());
    }
}
