namespace Pelmora.Accounts;

/// <summary>What the player sees while a sign-in takes place in the browser.</summary>
static class ContinueInBrowser
{
    public static readonly Template<BrowserWindow> Template = new(Build);

    static SceneObject Build()
    {
        var cancel = Looks.QuietButton.Button("Cancel", Popup.Line(124)).OnEscape();
        return Popup.Alone("Continue in Browser", Layers.Browser, new BrowserWindow { cancelButton = cancel.Get<Button>()! },
            Icons.Icon("browser", Popup.Line(200)),
            Popup.Text("Title", new(Looks.Title) { Text = "Continue in\nyour browser" }),
            Popup.Text("Message", new(Looks.Body) { Text = "A page has opened there. Sign in on it, and the game goes on by itself." }),
            Popup.Room(10), cancel);
    }
}
