namespace Pelmora.Screens;

/// <summary>Stands in for the keyboard that a phone shows.</summary>
static class KeyboardWindow
{
    public static readonly Template<OnScreenKeyboard> Template = new(Build);

    static SceneObject Build()
    {
        var input = new TextInput { Style = Looks.Input };
        var keyboard = new OnScreenKeyboard { Input = input };
        return Popup.Alone("Keyboard", Layers.Browser, keyboard,
            new("Text") { Area = Popup.Line(110), Components = [input] },
            Looks.GoButton.Button("Done", Popup.Line(124), keyboard.Finish).OnEscape());
    }
}
