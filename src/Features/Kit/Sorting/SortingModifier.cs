namespace TovraSDK;

/// <summary>
/// Gives a canvas or renderer its place in the order of all that is drawn, relative to another one. It does so when it starts, once
/// more at the end of that frame, and when it is asked to. Layers are numbers here, so the only name is that of the lowest.
/// </summary>
public sealed class SortingModifier : Component
{
    int initialSortingOrder;

    /// <summary>Whether layer and order are those of a source; else the layer has a name, and the order is the target's own.</summary>
    public bool baseOnSource { get; set; }

    public string layerName { get; init; } = "";

    /// <summary>The source; the first that is set counts.</summary>
    public Canvas? sourceCanvas { get => field.Alive(); set; }

    /// <inheritdoc cref="sourceCanvas"/>
    public Renderer? sourceRenderer { get => field.Alive(); init; }

    /// <summary>The source is that of another modifier, whose <see cref="sortingOrderModifier"/> doesn't count.</summary>
    public SortingModifier? sourceModifier { get => field.Alive(); init; }

    /// <summary>What gets its place.</summary>
    public Canvas? targetCanvas { get => field.Alive(); init; }

    /// <inheritdoc cref="targetCanvas"/>
    public Renderer? targetRenderer { get => field.Alive(); init; }

    /// <summary>Without this and <see cref="modifySortingOrder"/> nothing happens.</summary>
    public bool copySortingLayerFromSource { get; set; }

    /// <summary>Whether the order follows the source; else it is the target's own.</summary>
    public bool modifySortingOrder { get; set; }

    /// <summary>How far above the source the target is drawn.</summary>
    public int sortingOrderModifier { get; set; }

    /// <summary>Raised when the target has got its place.</summary>
    public Signal<SortingModifier> onSortingOrderChanged { get; init; } = new();

    /// <summary>Whether the target gets its place anew when something above it has got another one.</summary>
    public bool reapplyIfAncestorSortingChanges { get; init; }

    /// <summary>Takes another source.</summary>
    public void OverrideSourceCanvas(Canvas newSourceCanvas, bool copySortingLayer, int relativeOrder, bool applyImmediately)
    {
        ArgumentNullException.ThrowIfNull(newSourceCanvas.Alive(), nameof(newSourceCanvas));
        if (sourceRenderer is not null || sourceModifier is not null)
            throw new InvalidOperationException("Cannot set source canvas when source renderer or modifier is set");
        modifySortingOrder = baseOnSource = true;
        (sourceCanvas, sortingOrderModifier) = (newSourceCanvas, relativeOrder);
        copySortingLayerFromSource = copySortingLayer || targetCanvas is { HasOwnOrder: false };
        if (applyImmediately) ApplySortingChanges();
    }

    /// <summary>Takes another source, with the same distance from it.</summary>
    public void OverrideSourceCanvas(Canvas newSourceCanvas, bool applyImmediately) =>
        OverrideSourceCanvas(newSourceCanvas, targetCanvas is { HasOwnOrder: false }, sortingOrderModifier, applyImmediately);

    /// <summary>Gives the target its place.</summary>
    public void ApplySortingChanges()
    {
        if (!copySortingLayerFromSource && !modifySortingOrder) return;
        // Its own order may be the base, and must not grow from one time to the next.
        targetCanvas?.Order = initialSortingOrder;
        targetRenderer?.Order = initialSortingOrder;
        var (layer, order) = (GetModifiedSortingLayerId(), GetSourceAbsoluteSortingOrder() + sortingOrderModifier);
        targetCanvas?.HasOwnOrder = true;
        Place(targetCanvas, layer, order);
        Place(targetRenderer, layer, order);
        if (targetCanvas is not null || targetRenderer is not null) onSortingOrderChanged.Raise(this);
    }

    /// <summary>Whether there are a target, and a source where one is needed.</summary>
    public bool HasValidSetup() => (targetCanvas is not null || targetRenderer is not null) && (!baseOnSource
        || (sourceCanvas is not null || sourceRenderer is not null || sourceModifier is not null)
        && (sourceCanvas != targetCanvas || sourceRenderer != targetRenderer));

    protected override void Created()
    {
        if (targetCanvas is { } canvas) initialSortingOrder = canvas.GetSortingCanvasAncestor().Order;
        if (targetRenderer is { } renderer) initialSortingOrder = renderer.Order;
    }

    protected override void Enabled()
    {
        foreach (var above in Ancestors()) above.onSortingOrderChanged.Add(OnAncestorSortingChangedCallback);
    }

    protected override void Disabled()
    {
        foreach (var above in Ancestors()) above.onSortingOrderChanged.Remove(OnAncestorSortingChangedCallback);
    }

    protected override void Started()
    {
        if (targetCanvas is null && targetRenderer is null)
        {
            Log.Error("No target is set", this);
            return;
        }
        if (!HasValidSetup()) Log.Error($"SortingModifier has invalid setup {Object.Name}", this);
        if (sourceCanvas is not null && sourceCanvas == targetCanvas)
        {
            Log.Error($"Source and target canvas are the same {Object.Name}", this);
            return;
        }
        if (!baseOnSource && !IsValidLayer(out _))
            Log.Error($"SortingModifier on {Object.Name} has invalid layer name '{layerName}'; maybe you need to create it for this project?", this);
        Run(ApplySortingChangesCor());
    }

    IEnumerator<Wait> ApplySortingChangesCor()
    {
        ApplySortingChanges();
        yield return Wait.EndOfFrame;
        ApplySortingChanges();
    }

    void OnAncestorSortingChangedCallback(SortingModifier changed) => ApplySortingChanges();

    IEnumerable<SortingModifier> Ancestors()
    {
        if (!reapplyIfAncestorSortingChanges) yield break;
        for (var at = Object.Parent; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (component is SortingModifier modifier) yield return modifier;
            }
        }
    }

    internal static void Place(Renderer? target, int layer, int order)
    {
        if (target is null) return;
        (target.Object.Layer, target.Order) = (layer, order);
    }

    // Which place the target gets.

    /// <summary>The layer that the target gets.</summary>
    public int GetModifiedSortingLayerId()
    {
        if (!baseOnSource) return IsValidLayer(out var layer) ? layer : LayerOf(targetCanvas) ?? targetRenderer?.Object.Layer ?? 0;
        return LayerOf(sourceCanvas) ?? sourceRenderer?.Object.Layer ?? sourceModifier?.GetModifiedSortingLayerId()
            ?? throw new InvalidOperationException("No source canvas, renderer, or modifier set");
    }

    /// <summary>The order from which that of the target is counted.</summary>
    public int GetSourceAbsoluteSortingOrder()
    {
        if (!modifySortingOrder) return targetCanvas?.Order ?? targetRenderer?.Order ?? throw new InvalidOperationException("No target canvas or renderer set");
        if ((OrderOf(sourceCanvas) ?? sourceRenderer?.Order ?? sourceModifier?.GetSourceAbsoluteSortingOrder()) is { } order) return order;
        if (!baseOnSource) return OrderOf(targetCanvas) ?? targetRenderer?.Order ?? initialSortingOrder;
        Log.Error($"No source canvas, renderer, or modifier set on {Object.Name}", this);
        return 0;
    }

    /// <summary>Whether there is a layer of the name.</summary>
    public bool IsValidLayer(out int sortingLayerID)
    {
        sortingLayerID = 0;
        if (layerName is "" or "Default") return true;
        Log.Error($"{layerName} does not exist in this project! Create it", this);
        return false;
    }

    static int? LayerOf(Canvas? canvas) => canvas?.GetSortingCanvasAncestor().Object.Layer;

    static int? OrderOf(Canvas? canvas) => canvas?.GetSortingCanvasAncestor().Order;
}
