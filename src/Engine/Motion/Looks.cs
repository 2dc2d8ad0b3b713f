namespace Pelmora.Engine;

/// <summary>Changes of what a component shows, to be played or placed in a timeline as <see cref="Moves"/> are.</summary>
public static class Looks
{
    /// <summary>Leads the tint of a sprite to another colour.</summary>
    public static Timeline TintTo(this SpriteRenderer it, Color to, float seconds, Func<float, float>? ease = null, Color? from = null) =>
        Tint(it, () => it.Color, color => it.Color = color, to, seconds, ease, from);

    /// <summary>Leads the colour of a text, or the tint of a picture, to another.</summary>
    public static Timeline TintTo(this Graphic it, Color to, float seconds, Func<float, float>? ease = null, Color? from = null) =>
        Tint(it, () => it.Color, color => it.Color = color, to, seconds, ease, from);

    /// <summary>Shows more or less of a picture, as a bar does; 1 is all of it.</summary>
    public static Timeline FillTo(this Image it, float to, float seconds, Func<float, float>? ease = null, float? from = null) =>
        new(new Change<float>(() => it.Fill, fill => it.Fill = fill, (start, t) => float.Lerp(start, to, t), seconds, ease) { Target = it, From = from });

    static Timeline Tint(Component it, Func<Color> read, Action<Color> write, Color to, float seconds, Func<float, float>? ease, Color? from) =>
        new(new Change<Color>(read, write, (start, t) => Color.Mix(start, to, t), seconds, ease) { Target = it, From = from });
}
