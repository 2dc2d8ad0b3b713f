namespace Pelmora.Engine;

/// <summary>Shows what lies below its object only inside the object's area.</summary>
public sealed class Mask : Component
{
    /// <summary>The radius of the corners.</summary>
    public float Radius { get; set; }

    internal override void Attached() => Object.BecomeElement();

    /// <summary>Begins to mask; answers whether there is anything to see.</summary>
    internal bool Begin(Painter painter)
    {
        var area = Object.Area!.Bounds;
        if (painter.Hides(area)) return false;
        painter.Mask(area, Radius);
        return true;
    }
}
