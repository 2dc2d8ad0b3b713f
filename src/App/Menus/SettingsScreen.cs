using Pelmora.Game;

namespace Pelmora.Menus;

/// <summary>The switches for sound and vibration.</summary>
static class SettingsScreen
{
    /// <summary>The settings, closed.</summary>
    public static SceneObject Build()
    {
        var (sound, vibration) = (new Switch { Style = Looks.Switch }, new Switch { Style = Looks.Switch });
        var settings = new SettingUI { soundToggle = sound, vibrationToggle = vibration };
        var panel = new SceneObject("Panel")
        {
            Area = Area.Center(860, 540, 0, 50),
            Components = [new Image { Box = Looks.Card }],
            Children =
            [
                Looks.Title.Label("Settings", Area.Top(-90, 560, 90)),
                Icons.Button("close", Area.Top(-90, 92, 92, 344), settings.CloseUI),
                Line("Sound", "sound", -250, sound),
                Line("Vibration", "vibration", -420, vibration),
            ],
        };
        settings.UIParent = settings.bg = new("Settings")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Looks.Below.WithAlpha(0.8f)) }, new PopIn { Panel = panel }, new PauseWhileOpen()],
            Children = [panel],
        };
        return new("Game settings") { Area = Area.Fill(), Components = [settings], Children = [settings.bg] };
    }

    static SceneObject Line(string name, string icon, float y, Switch control) => new(name)
    {
        Area = Area.Top(y, 780, 140),
        Components = [new Image { Box = new(Looks.Below.WithAlpha(0.35f)) { Radius = 32 } }],
        Children =
        [
            Icons.Icon(icon, Area.At(Align.Left, Align.Left, 88, 88, 28)),
            new("Text") { Area = Area.Fill(146, 0, 220, 0), Components = [new Label(Looks.Strong with { Size = 46 }) { Text = name, Align = Align.Left }] },
            new("Switch") { Area = Area.At(Align.Right, Align.Right, 164, 88, -28), Components = [control] },
        ],
    };
}
