namespace Pelmora.Engine;

/// <summary>Changes of what a component shows, to be played or placed in a timeline as <see cref="Moves"/> are.</summary>
public static class Looks
{
    /// <summary>Leads its tint to another colour.</summary>
    public static Timeline TintTo(this SpriteRenderer it, Color to, float seconds, Func<float, float>? ease = null, Color? from = null) =>
        Tint(it, () => it.Color, color => it.Color = color, to, seconds, ease, from);

    static Timeline Tint(Component it, Func<Color> read, Action<Color> write, Color to, float seconds, Func<float, float>? ease, Color? from) =>
        new(new Change<Color>(read, write, (start, t) => Color.Mix(start, to, t), seconds, ease) { Target = it, From = from });
}
