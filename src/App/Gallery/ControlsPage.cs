namespace Pelmora.Gallery;

/// <summary>Every control in each of its states, side by side: the reference for how they look.</summary>
static class ControlsPage
{
    // The page in units of its canvas: the middles of its four columns, and how wide two of them are together.
    const float Column = 250, Half = 480;

    static readonly (string Name, ControlState? Pose)[] States =
        [("Normal", null), ("Held", ControlState.Held), ("Focused", ControlState.Focused), ("Disabled", ControlState.Disabled)];

    public static SceneObject Build() => Exhibit.Page("Controls", [.. Heads(-165), .. Buttons(-240), .. Switches(-680), .. Inputs(-890), .. Views(-1520)]);

    static float X(int column) => (column - 1.5f) * Column;

    static IEnumerable<SceneObject> Heads(float y) => States.Select((state, i) => Looks.Caption.Label(state.Name, Area.Top(y, 230, 40, X(i))));

    static IEnumerable<SceneObject> Buttons(float y)
    {
        (ButtonStyle Style, string Caption)[] kinds =
            [(Looks.GoButton, "Play"), (Looks.AccentButton, "Collect"), (Looks.DangerButton, "Delete"), (Looks.QuietButton, "Later")];
        return kinds.SelectMany((kind, row) => States.Select((state, i) =>
            Posed(kind.Style.Button(kind.Caption, Area.Top(y - row * 110, 226, 80, X(i))), state.Pose)));
    }

    static IEnumerable<SceneObject> Switches(float y) => States.SelectMany((state, i) => new[] { false, true }.Select(on =>
        Posed(new(on ? "On" : "Off") { Area = Area.Top(y - (on ? 96 : 0), 136, 72, X(i)), Components = [new Switch { Style = Looks.Switch, On = on }] }, state.Pose)));

    static IEnumerable<SceneObject> Inputs(float y)
    {
        var selected = new TextInput { Text = "Ada Lovelace", Pose = ControlState.Focused };
        selected.SelectAll();
        (string Caption, TextInput Input)[] all =
        [
            ("Empty", new() { Placeholder = "Your name" }), ("Filled", new() { Text = "Ada Lovelace" }),
            ("Focused", new() { Text = "Ada Love", Pose = ControlState.Focused }), ("Selected", selected),
            ("Password", new() { Text = "hedgehog", Kind = TextKind.Password }), ("Longer than its box", new() { Text = "ada.lovelace@example.com", Pose = ControlState.Focused }),
            ("Disabled", new() { Text = "Ada Lovelace", Interactable = false }), ("Wrong", new() { Text = "ada@", IsWrong = true }),
        ];
        for (var i = 0; i < all.Length; i++)
        {
            var (caption, input) = all[i];
            var (x, top) = (X(i % 2 * 2) + Column / 2, y - i / 2 * 145);
            input.Style = Looks.Input;
            yield return Looks.Caption.Label(caption, Area.Top(top, Half, 40, x));
            yield return new(caption) { Area = Area.Top(top - 66, Half, 84, x), Components = [input] };
            if (input.IsWrong) yield return (Looks.Wrong with { Size = 30 }).Label("Invalid email", Area.Top(top - 130, Half, 40, x));
        }
    }

    static IEnumerable<SceneObject> Views(float y)
    {
        yield return Looks.Caption.Label("Scroll view", Area.Top(y, Half, 40, X(0) + Column / 2));
        yield return Looks.Caption.Label("Disabled", Area.Top(y, Half, 40, X(2) + Column / 2));
        yield return List("Rows", true, y - 32, X(0) + Column / 2);
        yield return List("Disabled rows", false, y - 32, X(2) + Column / 2);
    }

    static SceneObject List(string name, bool usable, float y, float x)
    {
        var content = new SceneObject("Content")
        {
            Area = Area.At(Align.Top, Align.Top, Half - 12, 0, 0, 50),
            Components = [new Column { Padding = new(18), Spacing = 18, StretchesWidth = true }, new FitToContent()],
            Children = [.. Enumerable.Range(1, 9).Select(i => Looks.QuietButton.Button($"Row {i}", Area.Center(100, 80)))],
        };
        return new(name)
        {
            Area = Area.At(Align.Top, Align.Top, Half, 330, x, y),
            Components = [new Image { Box = Looks.Card }],
            Children =
            [
                new("View")
                {
                    Area = Area.Fill(6),
                    Components = [new ScrollView { Content = content, Interactable = usable }, new Mask { Radius = Looks.Card.Radius - 6 }],
                    Children = [content],
                },
            ],
        };
    }

    static SceneObject Posed(SceneObject control, ControlState? pose)
    {
        var it = control.Get<Control>()!;
        if (pose == ControlState.Disabled) it.Interactable = false;
        else it.Pose = pose;
        return control;
    }
}
