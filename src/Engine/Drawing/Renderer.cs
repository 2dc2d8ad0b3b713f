namespace Pelmora.Engine;

/// <summary>Something that is drawn by itself: it has a place in the order of all that is drawn.</summary>
public abstract class Renderer : Component
{
    /// <summary>Higher orders lie above lower ones of the same layer; within one order the nearer depth does.</summary>
    public int Order { get; set => Ordering.Set(ref field, value); }

    /// <summary>
    /// Whether something on a <see cref="Canvas"/> is drawn at its own layer and order, such as an effect between two canvases;
    /// otherwise it is drawn at its place in the canvas.
    /// </summary>
    public bool HasOwnOrder { get; set => Ordering.Set(ref field, value); }

    /// <summary>How the pictures are drawn, where a tint isn't enough; on a canvas each has a material of its own.</summary>
    public Material? Material { get; set; }

    /// <summary>The part of the world that the renderer covers; what lies wholly outside the picture isn't painted.</summary>
    public abstract Rect Bounds { get; }

    /// <summary>
    /// Whether the renderer's object and all below it lie on the picture itself, above all that the camera sees: there one unit is
    /// one pixel. Where this can change, <see cref="Ordering.Change"/> has to be told.
    /// </summary>
    public virtual bool IsOverlay => false;

    /// <summary>Draws the object; the painter is already in its coordinates and its transparency.</summary>
    protected abstract void Paint(Painter painter);

    internal void PaintOn(Painter painter)
    {
        try
        {
            Paint(painter);
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }
}
