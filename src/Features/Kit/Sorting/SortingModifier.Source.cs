/*
 * Works out the layer and base order that ApplySortingChanges gives the target. Both lookups try
 * the source canvas, then the renderer, then the modifier, which may ask its own source in turn.
 * Without any source, a needed layer throws, while a needed order logs an error and becomes 0.
 */
namespace TovraSDK;

public sealed partial class SortingModifier
{
    /// <summary>The layer that the target gets.</summary>
    public int GetModifiedSortingLayerId()
    {
        // An unknown name logs an error and leaves the target on its present layer.
        if (!baseOnSource) return IsValidLayer(out var layer) ? layer : LayerOf(targetCanvas) ?? targetRenderer?.Object.Layer ?? 0;
        return LayerOf(sourceCanvas) ?? sourceRenderer?.Object.Layer ?? sourceModifier?.GetModifiedSortingLayerId()
            ?? throw new InvalidOperationException("No source canvas, renderer, or modifier set");
    }

    /// <summary>The order from which that of the target is counted.</summary>
    public int GetSourceAbsoluteSortingOrder()
    {
        if (!modifySortingOrder) return targetCanvas?.Order ?? targetRenderer?.Order ?? throw new InvalidOperationException("No target canvas or renderer set");
        // A source counts here even if baseOnSource is false. Offsets don't add up: canvas 10,
        // source modifier +5, this one +2 gives 12.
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
