namespace RizizeZUZ;

/// <summary>Questions about canvases that lie in others.</summary>
public static class CanvasExtensions
{
    /// <summary>The topmost canvas above this one, or this one itself.</summary>
    public static Canvas GetRootCanvas(this Canvas canvas, bool includeInactive = true)
    {
        ArgumentNullException.ThrowIfNull(canvas.Alive(), nameof(canvas));
        while (canvas.Above(includeInactive) is { } above) canvas = above;
        return canvas;
    }

    /// <summary>The canvas that decides where this one sorts: itself or the first above it with an order of its own, else the topmost.</summary>
    public static Canvas GetSortingCanvasAncestor(this Canvas canvas, bool includeInactive = true)
    {
        ArgumentNullException.ThrowIfNull(canvas.Alive(), nameof(canvas));
        while (!canvas.HasOwnOrder && canvas.Above(includeInactive) is { } above) canvas = above;
        return canvas;
    }

    static Canvas? Above(this Canvas canvas, bool includeInactive) => canvas.Object.Parent?.GetInParents<Canvas>(includeInactive);
}
