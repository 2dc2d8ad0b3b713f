using System.Globalization;

namespace RizizeZUZ;

/// <summary>A colour of three bytes, without transparency.</summary>
public readonly record struct Color24(byte r, byte g, byte b) : IFormattable
{
    /// <summary>The colour between two others; t outside 0 to 1 is clamped.</summary>
    public static Color24 Lerp(Color24 a, Color24 b, float t)
    {
        var part = Math.Clamp((double)t, 0, 1);
        return new(Mix(a.r, b.r), Mix(a.g, b.g), Mix(a.b, b.b));

        byte Mix(byte from, byte to) => (byte)(from + (to - from) * part);
    }

    /// <summary>Whether this is the same colour; the other's transparency doesn't count.</summary>
    public bool Equals(Color other) => this == new Color24(Byte(other.R), Byte(other.G), Byte(other.B));

    /// <summary>The three bytes as one number.</summary>
    public override int GetHashCode() => r << 16 | g << 8 | b;

    /// <summary>The colour as "RGB(255, 128, 0)".</summary>
    public override string ToString() => ToString(null, null);

    /// <summary>The colour as "RGB(255, 128, 0)", with each part in a format.</summary>
    public string ToString(string? format, IFormatProvider? formatProvider)
    {
        formatProvider ??= CultureInfo.InvariantCulture;
        return $"RGB({r.ToString(format, formatProvider)}, {g.ToString(format, formatProvider)}, {b.ToString(format, formatProvider)})";
    }

    static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
