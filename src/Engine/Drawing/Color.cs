using System.Drawing;
using System.Globalization;

namespace Pelmora.Engine;

/// <summary>A colour of four parts from 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    /// <summary>White, the tint that changes nothing.</summary>
    public static readonly Color White = new(1, 1, 1);

    /// <summary>Black.</summary>
    public static readonly Color Black = new(0, 0, 0);

    /// <summary>Wholly transparent.</summary>
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads what <see cref="TryParse"/> does; anything else is an error.</summary>
    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is not a colour.");

    /// <summary>Reads "#RGB", "#RRGGBB", "#RRGGBBAA" or a name that colours have on web pages, such as "orange".</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = default;
        if (text is not ['#', .. var digits]) return TryFind(text ?? "", out color);
        if (digits.Length == 3) digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        if (digits.Length == 6) digits += "ff";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    static bool TryFind(string name, out Color color)
    {
        color = default;
        // Each grey has two spellings. A number would be a place in the list.
        if (!name.All(char.IsAsciiLetter) || !Enum.TryParse(name.Replace("grey", "gray", StringComparison.OrdinalIgnoreCase), ignoreCase: true, out KnownColor known)) return false;
        var found = System.Drawing.Color.FromKnownColor(known);
        color = new(found.R / 255f, found.G / 255f, found.B / 255f, found.A / 255f);
        return !found.IsSystemColor;
    }

    /// <summary>The same colour with another transparency.</summary>
    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>The colour between two others; t outside 0 to 1 is clamped.</summary>
    public static Color Mix(Color from, Color to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new(from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t);
    }

    /// <summary>Multiplies two colours part by part, as a tint works.</summary>
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
