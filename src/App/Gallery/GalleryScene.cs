namespace Pelmora.Gallery;

/// <summary>Every control in each of its states, side by side.</summary>
static class GalleryScene
{
    const float Left = 50, Width = 980, Gap = 20;

    public static readonly SceneRecipe Recipe = new("gallery", Build);

    static IEnumerable<SceneObject> Build() =>
    [
        new("Gallery")
        {
            Components = [new Canvas(), new Image { Box = new(Looks.Above) { FillBelow = Looks.Below } }],
            Children =
            [
                Looks.Title.Label("Controls", Area.Top(-80, Width, 80)),
                .. Heads(-150),
                .. Buttons(-230),
                .. Switches(-620),
                .. Inputs(-900),
            ],
        },
    ];

    static readonly (string Name, ControlState? Pose)[] States =
        [("Normal", null), ("Held", ControlState.Held), ("Focused", ControlState.Focused), ("Disabled", ControlState.Disabled)];

    /// <summary>One of four columns, counted from the top.</summary>
    static Area Column(int column, float y, float height, float width = Width)
    {
        var room = (Width - 3 * Gap) / 4;
        return Area.Top(y, MathF.Min(room, width), height, Left + column * (room + Gap) + room / 2 - 540);
    }

    static IEnumerable<SceneObject> Heads(float y) => States.Select((state, i) => Looks.Caption.Label(state.Name, Column(i, y, 40)));

    static IEnumerable<SceneObject> Buttons(float y)
    {
        ButtonStyle[] styles = [Looks.GoButton, Looks.AccentButton, Looks.DangerButton, Looks.QuietButton];
        string[] captions = ["Play", "Collect", "Delete", "Later"];
        for (var row = 0; row < styles.Length; row++)
        {
            for (var i = 0; i < States.Length; i++)
                yield return Posed(styles[row].Button(captions[row], Column(i, y - row * 96, 78)), States[i].Pose);
        }
    }

    static IEnumerable<SceneObject> Switches(float y)
    {
        for (var i = 0; i < States.Length; i++)
        {
            yield return Posed(new("Off") { Area = Column(i, y, 76, 140), Components = [new Switch { Style = Looks.Switch }] }, States[i].Pose);
            yield return Posed(new("On") { Area = Column(i, y - 100, 76, 140), Components = [new Switch { Style = Looks.Switch, On = true }] }, States[i].Pose);
        }
    }

    static IEnumerable<SceneObject> Inputs(float y)
    {
        var selected = new TextInput { Style = Looks.Input, Text = "Everything selected", Pose = ControlState.Focused };
        selected.SelectAll();
        (string Caption, TextInput Input)[] inputs =
        [
            ("Empty", new() { Style = Looks.Input, Placeholder = "Your name" }),
            ("Filled", new() { Style = Looks.Input, Text = "Ada Lovelace" }),
            ("Focused", new() { Style = Looks.Input, Text = "Ada Love", Pose = ControlState.Focused }),
            ("Selected", selected),
            ("Password", new() { Style = Looks.Input, Kind = TextKind.Password, Text = "hedgehog" }),
            ("Disabled", new() { Style = Looks.Input, Text = "ada@example.com", Interactable = false }),
            ("Wrong", new() { Style = Looks.Input, Text = "ada@", IsWrong = true }),
            ("Scrolled", new() { Style = Looks.Input, Text = "A line longer than its box", Pose = ControlState.Focused }),
        ];
        for (var i = 0; i < inputs.Length; i++)
        {
            var (x, top) = (i % 2 == 0 ? -250 : 250, y - i / 2 * 150);
            yield return Looks.Caption.Label(inputs[i].Caption, Area.Top(top, 480, 36, x));
            yield return new(inputs[i].Caption) { Area = Area.Top(top - 65, 480, 84, x), Components = [inputs[i].Input] };
        }
    }

    static SceneObject Posed(SceneObject control, ControlState? pose)
    {
        var it = control.Get<Control>()!;
        if (pose == ControlState.Disabled) it.Interactable = false;
        else it.Pose = pose;
        return control;
    }
}
