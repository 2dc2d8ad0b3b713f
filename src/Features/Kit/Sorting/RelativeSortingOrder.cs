namespace TovraSDK;

/// <summary>Draws something just above or below a canvas. It does its work, but says at each start that it is out of date.</summary>
public sealed class RelativeSortingOrder : Component
{
    public Canvas? sourceCanvas { get => field.Alive(); set; }
    public Canvas? targetCanvas { get => field.Alive(); init; }
    public Renderer? targetRenderer { get => field.Alive(); init; }

    /// <summary>How far above the source the target is drawn.</summary>
    public int relativeOrder { get; init; }
    public bool applyOnStart { get; init; } = true;
    public Signal<RelativeSortingOrder> onSortingOrderChanged { get; init; } = new();

    /// <summary>Draws the target relative to another canvas, at once or the next time.</summary>
    public void SetSourceCanvas(Canvas? canvas, bool applyImmediately)
    {
        sourceCanvas = canvas;
        if (!applyImmediately) return;
        if (sourceCanvas is null) Log.Error("Source canvas was set to null or is dead; cannot apply", this);
        else ApplySortingChanges();
    }

    /// <summary>Gives the target its place.</summary>
    public void ApplySortingChanges()
    {
        var (layer, order) = (sourceCanvas!.GetRootCanvas().Object.Layer, sourceCanvas!.Order + relativeOrder);
        targetCanvas?.HasOwnOrder = true;
        SortingModifier.Place(targetCanvas, layer, order);
        SortingModifier.Place(targetRenderer, layer, order);
        if (targetCanvas is not null || targetRenderer is not null) onSortingOrderChanged.Raise(this);
    }

    protected override void Started()
    {
        Log.Error($"RelativeSortingOrder is obsolete; use SortingModifier instead - {Object.Name}", this);
        if (!applyOnStart) return;
        if (sourceCanvas is null) Log.Error($"No source canvas is set on {Object.Name}", this);
        else if (targetCanvas is null && targetRenderer is null) Log.Error("No target is set", this);
        else if (sourceCanvas == targetCanvas) Log.Error("Source and target canvas are the same", this);
        else Run(ApplySortingChangesCor());
    }

    IEnumerator<Wait> ApplySortingChangesCor()
    {
        ApplySortingChanges();
        yield return Wait.EndOfFrame;
        ApplySortingChanges();
    }
}
