namespace Pelmora.Screens;

/// <summary>The one window for all messages to the player.</summary>
static class AlertWindow
{
    public static readonly Template<AlertPanel> Template = new(Build);

    static SceneObject Build()
    {
        var (title, message) = (new Label(Looks.Title), new Label(Looks.Body) { MarkColor = Looks.Accent });
        SceneObject yes = Looks.GoButton.Button("", Area.Fill()), no = Looks.QuietButton.Button("", Area.Fill());
        var picture = new Image { KeepsAspect = true, TakesPointer = false };
        var window = Popup.Message(picture, title, message, no, yes);
        var shield = Shield.Build(late: [no.Get<Button>()!, yes.Get<Button>()!]);
        window.Add(shield);
        return new("Alert")
        {
            Layer = Layers.Alert,
            Components =
            [
                new Canvas(),
                new AlertPanel
                {
                    Shown = new(
                        alert => picture.Sprite = AlertPictures.Of(alert),
                        // The next press may be meant for a knife.
                        _ => shield.Active = PlatformGameManager.Instance is { GameStatus: PlatformGameState.Playing }),
                    alertPanelObject = window, titleText = title, messageText = message,
                    positiveButton = yes.Get<Button>()!, negativeButton = no.Get<Button>()!,
                },
            ],
            Children = [window],
        };
    }
}
