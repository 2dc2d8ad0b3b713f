namespace RizizeZUZ;

/// <summary>Questions about canvases that lie in others.</summary>
public static class CanvasExtensions
{
    /// <summary>The canvas that decides where this one sorts: itself or the first above it with an order of its own, else the topmost.</summary>
    public static Canvas GetSortingCanvasAncestor(this Canvas canvas, bool includeInactive = true)
    {
        ArgumentNullException.ThrowIfNull(canvas);
        while (!canvas.HasOwnOrder && canvas.Object.Parent?.GetInParents<Canvas>(includeInactive) is { } above) canvas = above;
        return canvas;
    }
}
