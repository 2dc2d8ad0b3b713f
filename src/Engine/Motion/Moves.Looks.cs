namespace Pelmora.Engine;

// Changes of what a component shows.
public static partial class Moves
{
    /// <summary>Leads the tint of a sprite to another colour.</summary>
    public static Timeline TintTo(this SpriteRenderer it, Color to, float seconds, Func<float, float>? ease = null, Color? from = null) =>
        Timeline.Lead(it, () => it.Color, color => it.Color = color, to, seconds, ease, from);

    /// <summary>Leads the colour of a text, or the tint of a picture, to another.</summary>
    public static Timeline TintTo(this Graphic it, Color to, float seconds, Func<float, float>? ease = null, Color? from = null) =>
        Timeline.Lead(it, () => it.Color, color => it.Color = color, to, seconds, ease, from);

    /// <summary>Shows more or less of a picture, as a bar does; 1 is all of it.</summary>
    public static Timeline FillTo(this Image it, float to, float seconds, Func<float, float>? ease = null, float? from = null) =>
        Timeline.Lead(it, () => it.Fill, fill => it.Fill = fill, to, seconds, ease, from);

    /// <summary>Lets a control be seen smaller or larger, while what the pointer hits stays; see <see cref="Control.SeenSize"/>.</summary>
    public static Timeline SeenSizeTo(this Control it, float to, float seconds, Func<float, float>? ease = null, float? from = null) =>
        Timeline.Lead(it, () => it.SeenSize, size => it.SeenSize = size, to, seconds, ease, from);

    /// <summary>Leads a colour of a material to another.</summary>
    public static Timeline ColorTo(this Material it, string name, Color to, float seconds, Func<float, float>? ease = null) =>
        Timeline.Change(() => it.GetColor(name), color => it.SetColor(name, color), to, seconds, ease);

    /// <summary>Leads a number of a material to another.</summary>
    public static Timeline NumberTo(this Material it, string name, float to, float seconds, Func<float, float>? ease = null) =>
        Timeline.Change(() => it.GetNumber(name), value => it.SetNumber(name, value), to, seconds, ease);
}
