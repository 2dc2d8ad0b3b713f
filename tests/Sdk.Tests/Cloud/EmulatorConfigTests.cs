namespace Sdk.Tests;

public class EmulatorConfigTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_window_closes_by_itself_and_its_buttons_end_it(bool wantsEmulator)
    {
        using var app = new Headless();
        var finished = 0;
        var popup = new SceneObject("Popup");
        var window = new EmulatorConfigHandler { configFinished = new(() => finished++), configPopup = popup, ipAddressField = new() { Text = "10.0.0.1" } };
        Scenes.Active.Add(new SceneObject("Window") { Components = [window], Children = [popup] });
        app.Step();
        Assert.Equal((false, false, 1), (EmulatorConfigHandler.ShouldShowEmulatorConfigWindow, popup.Active, finished));
        Assert.Empty(app.Said(LogLevel.Error));

        if (wantsEmulator) window.OnEmulatePressed();
        else window.OnDoNotEmulatePressed();
        app.Step();
        Assert.Equal((2, true), (finished, window.IsDestroyed));
        Assert.Equal(wantsEmulator ? ["emulation not allowed in production environment; ignoring request"] : [], app.Said(LogLevel.Error));
        Assert.Equal(wantsEmulator ? "10.0.0.1" : "", Preferences.GetText("__CloudEmulatorIPAddress__"));
    }
}
