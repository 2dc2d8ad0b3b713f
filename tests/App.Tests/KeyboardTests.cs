namespace Pelmora.Tests;

public class KeyboardTests
{
    [Fact]
    public void A_number_is_typed_into_a_window_that_enter_closes()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        var keyboard = new Keyboard { txt = new(), text = "4" };
        Scenes.Active.Add(new SceneObject("Keyboard") { Components = [keyboard] });
        app.Run(0.5);
        app.Type("2a");
        Assert.Equal("4", keyboard.text);
        app.Tap(Key.Enter);
        app.Run(0.5);
        Assert.Equal(("42", "42"), (keyboard.text, keyboard.txt.Text));
        Assert.Null(Scenes.Find<OnScreenKeyboard>());
        Assert.Single(app.Lines, line => line.Text == "User input is: 42");
    }
}
