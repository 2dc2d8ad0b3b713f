namespace Pelmora.Menus;

/// <summary>The switches for effects, music and vibration.</summary>
static class SettingsScreen
{
    /// <summary>The settings, closed.</summary>
    public static SceneObject Build()
    {
        Switch effects = new() { Style = Looks.Switch }, music = new() { Style = Looks.Switch }, vibration = new() { Style = Looks.Switch };
        SettingUI settings = null!;
        var close = Icons.Button("close", Area.Top(-106, 92, 92, 324), () => settings.CloseUI()).OnEscape();
        close.Get<Button>()!.Clicked.Add(() => SoundManager.instance?.PlaybtnSfx());
        close.Add(new LayoutElement { Ignored = true });
        var panel = Popup.Over("Settings",
            Looks.Title.Label("Settings", Area.Center(540, 92)),
            Line("Effects", "sound", effects), Line("Music", "music", music), Line("Vibration", "vibration", vibration, Device.CanVibrate),
            Fine(), close);
        panel.Add(new PauseWhileOpen());
        panel.Add(new GameSettings { musicToggle = music });
        settings = new() { UIParent = panel, bg = panel, soundToggle = effects, vibrationToggle = vibration };
        return new("Game settings") { Area = Area.Fill(), Components = [settings], Children = [panel] };
    }

    /// <summary>What helps to help: the versions and the account.</summary>
    static SceneObject Fine()
    {
        var (version, account) = (new Label(Looks.Caption), new Label(Looks.Caption));
        return new("Fine print")
        {
            Area = Popup.Line(76),
            Components = [new Column { StretchesWidth = true }, new GameVersionDisplay { versionText = version }, new AccountUidDisplay { accountUidLabel = account }],
            Children = [new("Version") { Area = Popup.Line(38), Components = [version] }, new("Account") { Area = Popup.Line(38), Components = [account] }],
        };
    }

    static SceneObject Line(string name, string picture, Switch control, bool isOffered = true)
    {
        var icon = Icons.Icon(picture, Area.At(Align.Left, Align.Left, 88, 88, 28));
        icon.Add(new AwakeWhileOn { Switch = control });
        return new(name)
        {
            Active = isOffered,
            Area = Popup.Line(140),
            Components = [new Image { Box = new(Looks.Below.WithAlpha(0.35f)) { Radius = 32 } }],
            Children =
            [
                icon,
                new("Text") { Area = Area.Fill(146, 0, 220, 0), Components = [new Label(Looks.Strong with { Size = 46 }) { Text = name, Align = Align.Left }] },
                new("Switch") { Area = Area.At(Align.Right, Align.Right, 164, 88, -28), Components = [control] },
            ],
        };
    }
}
