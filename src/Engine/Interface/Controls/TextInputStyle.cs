namespace Pelmora.Engine;

/// <summary>The look of a text input, shared by all of one kind.</summary>
public sealed record TextInputStyle
{
    /// <summary>The style of text inputs that are given no other.</summary>
    public static readonly TextInputStyle Default = new();

    /// <summary>The look of the text.</summary>
    public TextStyle Text { get; init; } = new(40, Color.White);

    /// <summary>The colour of the text that shows while the input is empty.</summary>
    public Color Placeholder { get; init; } = Color.White.WithAlpha(0.45f);

    /// <summary>The box around the text.</summary>
    public BoxStyle Box { get; init; } = new(Color.Black.WithAlpha(0.35f)) { Radius = 20, Outline = Color.White.WithAlpha(0.4f), OutlineWidth = 3 };

    /// <summary>The box while the input has the keyboard.</summary>
    public BoxStyle FocusedBox { get; init; } = new(Color.Black.WithAlpha(0.5f)) { Radius = 20, Outline = Color.White, OutlineWidth = 5 };

    /// <summary>The box while the text counts as wrong.</summary>
    public BoxStyle WrongBox { get; init; } = new(Color.Black.WithAlpha(0.35f)) { Radius = 20, Outline = new(1, 0.4f, 0.4f), OutlineWidth = 5 };

    /// <summary>The colour of the caret.</summary>
    public Color Caret { get; init; } = Color.White;

    /// <summary>The colour behind selected text.</summary>
    public Color Selection { get; init; } = Color.White.WithAlpha(0.3f);

    /// <summary>The room between the text and the left and right edge.</summary>
    public float Padding { get; init; } = 28;

    /// <summary>Where the text stands while it is shorter than the box.</summary>
    public Vector2 Align { get; init; } = Engine.Align.Left;
}
