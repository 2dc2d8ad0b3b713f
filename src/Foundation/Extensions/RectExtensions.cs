using System.Drawing;

namespace RizizeZUZ;

/// <summary>Rectangles in whole numbers.</summary>
public static class RectExtensions
{
    /// <summary>The rectangle without its fractions.</summary>
    public static Rectangle ToInt(this Rect rect) => new((int)rect.X, (int)rect.Y, (int)rect.Width, (int)rect.Height);
}
