namespace Pelmora.Design;

/// <summary>How every popup is built: a panel that springs in over the darkened picture, as high as what is in it.</summary>
static class Popup
{
    /// <summary>The width that the panel leaves to its content.</summary>
    public const float Inner = Width - 2 * Padding;

    const float Width = 860, Padding = 60, Gap = 28;

    /// <summary>A popup, not seen yet; its content lies one below the other. What lies below the popup can't be reached.</summary>
    public static SceneObject Over(string name, params SceneObject[] content) => Around(name, new("Panel")
    {
        Area = Area.Center(Width, 600, 0, 40),
        Components = [new Image { Box = Looks.Card }, new Column { Padding = new(Padding), Spacing = Gap }, new FitToContent()],
        Children = content,
    });

    /// <summary>A popup with a panel of its own.</summary>
    public static SceneObject Around(string name, SceneObject panel) => new(name)
    {
        Active = false,
        Area = Area.Fill(),
        Components = [new PopOut { Panel = panel }, new PopIn { Panel = panel }, new Image { Box = Looks.Shade }],
        Children = [panel],
    };

    /// <summary>A popup on a canvas of its own, seen at once.</summary>
    public static SceneObject Alone(string name, int layer, Component behaviour, params SceneObject[] content)
    {
        var window = Over("Window", content);
        window.Active = true;
        return new(name) { Layer = layer, Components = [new Canvas(), behaviour], Children = [window] };
    }

    /// <summary>A popup that says something, with a picture on its upper edge and the answers side by side.</summary>
    public static SceneObject Message(Image picture, Label title, Label message, params SceneObject[] answers) => Over("Window",
        new("Picture") { Area = Area.Top(10, 190, 190), Components = [picture, new LayoutElement { Ignored = true }] }, Room(24),
        Text("Title", title), Text("Message", message), Room(10), Answers(answers));

    /// <summary>Buttons side by side.</summary>
    public static SceneObject Answers(params IReadOnlyList<SceneObject> buttons) => new("Answers")
    {
        Area = Line(124),
        Components = [new Row { Spacing = Gap, StretchesWidth = true, StretchesHeight = true }],
        Children = buttons,
    };

    /// <summary>The place of something as wide as the content.</summary>
    public static Area Line(float height) => Area.Center(Inner, height);

    /// <summary>Room between two things that don't belong together.</summary>
    public static SceneObject Room(float height) => new("Room") { Area = Line(height) };

    /// <summary>A text with as many lines as it needs.</summary>
    public static SceneObject Text(string name, Label text)
    {
        text.Wraps = true;
        return new(name) { Area = Line(100), Components = [text, new FitToContent()] };
    }
}
