namespace Pelmora.Engine;

/// <summary>The look of a button with a caption, shared by all of one kind.</summary>
public sealed record ButtonStyle(BoxStyle Box, TextStyle Caption)
{
    /// <summary>How the button shows its states.</summary>
    public ControlLook Look { get; init; } = ControlLook.Default;

    /// <summary>Whether it is the look of the way on, which Enter and Space press; see <see cref="Engine.Button.TakesEnter"/>.</summary>
    public bool TakesEnter { get; init; }

    /// <summary>A button that is named like its caption; a long caption shrinks.</summary>
    public SceneObject Button(string caption, Area area, params Action[] clicked) => new(caption)
    {
        Area = area,
        Components = [new Image { Box = Box }, new Button { Look = Look, TakesEnter = TakesEnter, Clicked = new(clicked) }],
        Children =
        [
            new("Caption")
            {
                Area = Area.Fill(Box.Radius / 2 + 12, 8, Box.Radius / 2 + 12, 8),
                Components = [new Label(Caption) { Text = caption, SmallestSize = Caption.Size / 2 }],
            },
        ],
    };
}
