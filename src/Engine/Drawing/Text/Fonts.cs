using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>Finds the font for each character: our own, then a wide one for other scripts and symbols, one of icons, then the system's.</summary>
internal static class Fonts
{
    static readonly Lazy<Font> medium = new(() => Load("Fredoka-Medium")), bold = new(() => Load("Fredoka-Bold")), wide = new(() => Load("DejaVuSans-Bold", 0.9f)), icons = new(() => Load("Icons"));
    static readonly List<Font> others = [];
    static readonly HashSet<int> missing = [];

    /// <summary>
    /// Loads the fonts of most texts on another thread. The first one makes the drawing library look through all fonts of the system,
    /// a tenth of a second or more, so the sooner this is called the better.
    /// </summary>
    public static void Warm() => Task.Run(() =>
    {
        using var letters = new HarfBuzzSharp.Buffer();
        letters.AddUtf16("A");
        letters.GuessSegmentProperties();
        medium.Value.Place(letters);
        _ = bold.Value;
    });

    /// <summary>The first font that has a character; our own, with its sign for a missing letter, where none has it.</summary>
    public static Font For(int character, bool heavy)
    {
        var own = (heavy ? bold : medium).Value;
        if (own.Has(character) || missing.Contains(character)) return own;
        if (wide.Value.Has(character)) return wide.Value;
        if (icons.Value.Has(character)) return icons.Value;
        if (others.Find(font => font.Has(character)) is { } known) return known;
        if (FindInSystem(character) is { } face)
        {
            others.Add(new(face));
            return others[^1];
        }
        missing.Add(character);
        return own;
    }

    // Not every system can be asked for a character.
    static SKTypeface? FindInSystem(int character) => SKFontManager.Default.MatchCharacter(character)
        ?? SKFontManager.Default.FontFamilies.Select(SKFontManager.Default.MatchFamily).FirstOrDefault(face => face.ToFont().ContainsGlyph(character));

    static Font Load(string name, float scale = 1) => new(SKTypeface.FromStream(Assets.Open($"fonts/{name}.ttf")), scale);
}
