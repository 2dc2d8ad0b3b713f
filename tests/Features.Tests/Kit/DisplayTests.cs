namespace Features.Tests;

public class DisplayTests
{
    [Fact]
    public void A_guests_id_is_shown_without_its_ending()
    {
        using var run = new CloudRun();
        Label whole = new(), trimmed = new();
        Scenes.Kept.Add(new SceneObject("Ids") { Components = [new AccountUidDisplay { accountUidLabel = whole, trimTrailingL = false }, new AccountUidDisplay { accountUidLabel = trimmed }] });
        run.Ready();
        run.App.Until(() => trimmed.Text != "" && whole.Text != "");
        Assert.Equal(whole.Text, trimmed.Text + "_L");
    }

    [Fact]
    public void Versions_outlines_and_windows_follow()
    {
        using var app = new Headless();
        var (version, outline, input) = (new Label(), new Image(), new TextInput());
        var window = new SceneObject("Window") { Active = false };
        var display = new WindowDisplay { window = window };
        Scenes.Active.Add(new SceneObject("Canvas")
        {
            Components = [new Canvas(), new GameVersionDisplay { versionText = version }, display],
            Children = [window, new("Field") { Components = [outline, input, new InputFieldOutline { Outline = outline }] }],
        });
        app.Step();
        Assert.Equal(($"Version: {App.Version}({GameConfig.BuildNumber}) SDK: {GameConfig.SDKversion}", false), (version.Text, outline.Active));
        Focus.Set(input);
        Assert.True(outline.Active);
        Focus.Clear();
        Assert.False(outline.Active);
        Focus.Set(input);
        input.Text = "Ada";
        Focus.Clear();
        Assert.True(outline.Active);
        display.ToggleWindow();
        Assert.True(window.Active);
    }
}
