namespace Pelmora.Engine;

// What a wide window shows beside the picture.
public sealed partial class Painter
{
    /// <summary>Whether only that is painted which is seen beside the picture.</summary>
    internal bool IsBeside { get; init; }

    /// <summary>Whether the grounds are all that is painted now.</summary>
    internal bool OnlyGrounds { get; set; }

    /// <summary>Lets an area as wide as the picture reach to the window's edges; answers whether it is one.</summary>
    internal bool Widen(ref Rect area)
    {
        const float Near = 1;
        var (seen, window, picture) = (area.Transform(place).Move(-surface.Translation), Screen.Window, Screen.Size.X);
        if (place.M12 != 0 || seen.Width < picture - Near) return false;
        var left = seen.X < Near ? MathF.Max(seen.X - window.X, 0) / place.M11 : 0;
        var right = seen.Max.X > picture - Near ? MathF.Max(window.Max.X - seen.Max.X, 0) / place.M11 : 0;
        area = area with { X = area.X - left, Width = area.Width + left + right };
        return true;
    }
}
