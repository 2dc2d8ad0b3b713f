namespace Pelmora.Engine;

/// <summary>Shows what lies below its object only inside the object's area.</summary>
public sealed class Mask : Component
{
    /// <summary>The radius of the corners.</summary>
    public float Radius { get; set; }

    /// <summary>Whether the mask has the shape of what is opaque in the <see cref="Image"/> beside it. Dearer than a plain mask.</summary>
    public bool ByImage { get; set; }

    internal override void Attached() => Object.BecomeElement();

    /// <summary>Begins to mask; answers whether there is anything to see.</summary>
    internal bool Begin(Painter painter)
    {
        var area = Object.Area!.Bounds;
        if (painter.Hides(area)) return false;
        if (!ByImage) painter.Mask(area, Radius);
        else if (Get<Image>() is { Sprite: { } sprite } image) painter.Mask(sprite, image.Place(area, sprite));
        else return false;
        return true;
    }
}
