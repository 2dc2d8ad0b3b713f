namespace TovraSDK;

/// <summary>
/// Gives what is beside it the sorting layer of that name, and an order relative to another such component. It does its work, but
/// says each time that it is out of date. Layers are numbers here, so the only name is that of the lowest.
/// </summary>
public sealed class SortingLayerFixer : Component
{
    const string Lowest = "Default";

    /// <summary>Whether layer and order follow <see cref="parent"/>.</summary>
    public bool baseOnParent { get; set; }
    public bool useParentSortingLayer { get; init; } = true;

    /// <summary>Whether the order is set, too.</summary>
    public bool modifySortingOrder { get; set; }
    public int sortingOrderRelative { get; set; }
    public SortingLayerFixer? parent { get => field.Alive(); init; }
    public string layerName { get; set; } = "";

    /// <summary>Sets layer and order, and switches itself off.</summary>
    public void ApplyLayerFix()
    {
        if (baseOnParent && parent is null)
        {
            Log.Error("baseOnParent is true but no parent is set", this);
            return;
        }
        if (baseOnParent && useParentSortingLayer) layerName = GetParentLayer();
        if (!IsValidLayer(out var layer)) Log.Error($"{layerName} does not exist in this project! Create it", this);
        else if (Get<Renderer>() is { } renderer)
        {
            renderer.Object.Layer = layer;
            if (modifySortingOrder) renderer.Order = GetSortingOrderAbsolute();
        }
        else Log.Error("attach to a GO with a Renderer or Canvas", Object);
        Active = false;
    }

    /// <summary>Takes a layer, and lets all fixers below do their work again if wanted.</summary>
    public void Override(string overrideLayerName, bool childrenReapplyFixes)
    {
        (layerName, baseOnParent) = (overrideLayerName, false);
        ApplyLayerFix();
        if (!childrenReapplyFixes) return;
        foreach (var fixer in Object.GetAllInChildren<SortingLayerFixer>(inactiveToo: true)) fixer.ApplyLayerFix();
    }

    /// <summary>Takes a layer and an order.</summary>
    public void Override(string overrideLayerName, int newSortingOrder)
    {
        (modifySortingOrder, layerName, baseOnParent, sortingOrderRelative) = (true, overrideLayerName, false, 0);
        Get<Renderer>()?.Order = newSortingOrder;
        ApplyLayerFix();
    }

    /// <summary>The layer of the fixers above.</summary>
    public string GetParentLayer()
    {
        var name = TryGetLayerName(this, Lowest);
        for (var above = parent; above is not null; above = above.baseOnParent ? above.parent : null) name = TryGetLayerName(above, name);
        return name;
    }

    /// <summary>Whether there is a layer of that name.</summary>
    public bool IsValidLayer(out int sortingLayerID)
    {
        sortingLayerID = 0;
        return layerName is "" or Lowest;
    }

    /// <summary>The order in which what is beside the component is drawn, counted from the fixers above.</summary>
    public int GetSortingOrderAbsolute() =>
        baseOnParent && parent is { } above ? sortingOrderRelative + above.GetSortingOrderAbsolute() : Get<Renderer>()?.Order ?? 0;

    /// <summary>The layer in which what is beside a fixer is drawn.</summary>
    public static string TryGetLayerName(SortingLayerFixer? fixer, string defaultLayerName) =>
        fixer?.Get<Renderer>() is { Object.Layer: 0 } ? Lowest : defaultLayerName;

    protected override void Enabled() => Log.Error($"SortingLayerFixer is obsolete; use SortingModifier instead - {Object.Name}", this);

    protected override void Step() => ApplyLayerFix();
}
