/*
 * Builds the message window and gives its parts to an AlertPanel. The texts and buttons start
 * empty and without an action here, because one window serves all messages and the panel gets
 * references to whatever differs between them.
 */
using Pelmora.Game;

namespace Pelmora.Windows;

/// <summary>The one window for all messages to the player.</summary>
static class AlertWindow
{
    public static readonly Template<AlertPanel> Template = new(Build);

    static SceneObject Build()
    {
        var (title, message) = (new Label(Looks.Title), new Label(Looks.Body) { Wraps = true });
        // Two buttons of 320 and the spacing of 40 take 680 of the row's 740. No stands left of
        // yes, as in the dialogs.
        SceneObject yes = Looks.GoButton.Button("", Area.Center(320, 124)), no = Looks.QuietButton.Button("", Area.Center(320, 124));
        var window = Popups.Over("Window",
            new("Title") { Area = Area.Center(740, 90), Components = [title] },
            new("Message") { Area = Area.Center(740, 100), Components = [message, new FitToContent()] },
            new("Room") { Area = Area.Center(740, 10) },
            new("Buttons") { Area = Area.Center(740, 130), Components = [new Row { Spacing = 40 }], Children = [no, yes] });
        // The window is built before this, as the panel needs it together with the labels and the
        // Button components found on yes and no.
        return new("Alert")
        {
            Layer = Layers.Alert,
            Components =
            [
                new Canvas(),
                new AlertPanel
                {
                    alertPanelObject = window, titleText = title, messageText = message,
                    positiveButton = yes.Get<Button>()!, negativeButton = no.Get<Button>()!,
                },
            ],
            Children = [window],
        };
    }
}
