namespace Pelmora.Accounts;

/// <summary>The switches for music and sound effects, side by side.</summary>
static class SoundCard
{
    /// <summary>The card, as wide as its place.</summary>
    public static SceneObject Build()
    {
        Switch music = new() { Style = Looks.Switch }, effects = new() { Style = Looks.Switch };
        return new("Sound")
        {
            Area = Area.Center(980, 140),
            Components =
            [
                new Image { Box = Looks.Card }, new GameSettings { musicToggle = music, effectsToggle = effects },
                new Row { Padding = new(34, 0, 34, 0), Spacing = 50, StretchesWidth = true, StretchesHeight = true },
            ],
            Children = [Half("Music", "music", music), Half("Effects", "sound", effects)],
        };
    }

    static SceneObject Half(string name, string icon, Switch control) => new(name)
    {
        Area = Area.Center(430, 140),
        Children =
        [
            Icons.Icon(icon, Area.At(Align.Left, Align.Left, 80, 80)),
            new("Text") { Area = Area.Fill(98, 0, 160, 0), Components = [new Label(Looks.Strong with { Size = 42 }) { Text = name, Align = Align.Left, SmallestSize = 24 }] },
            new("Switch") { Area = Area.At(Align.Right, Align.Right, 148, 80), Components = [control] },
        ],
    };
}
