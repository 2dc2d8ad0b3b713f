namespace Pelmora.Engine;

/// <summary>The look of a text, shared by all labels of one kind.</summary>
public sealed record TextStyle(float Size, Color Color)
{
    /// <summary>Whether the letters are those of the heavy cut of the font.</summary>
    public bool Bold { get; init; }

    /// <summary>The thickness of an outline around the letters; 0 draws none.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>The colour of the outline.</summary>
    public Color Outline { get; init; } = Color.Black;

    /// <summary>A text that doesn't change, at its place; its object is named like it.</summary>
    public SceneObject Label(string text, Area area) => new(text) { Area = area, Components = [new Label(this) { Text = text }] };
}
