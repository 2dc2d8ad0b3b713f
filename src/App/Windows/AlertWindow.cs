namespace Pelmora.Windows;

/// <summary>The one window for all messages to the player.</summary>
static class AlertWindow
{
    public static readonly Template<AlertPanel> Template = new(Build);

    static SceneObject Build()
    {
        var title = Looks.Title.Label("", Area.Top(-100, 740, 90));
        var message = Looks.Body.Label("", Area.Fill(60, 170, 60, 220));
        message.Get<Label>()!.Wraps = true;
        var yes = Looks.GoButton.Button("", Area.Bottom(120, 350, 120));
        var no = Looks.QuietButton.Button("", Area.Bottom(120, 350, 120));
        var window = new SceneObject("Window")
        {
            Area = Area.Fill(),
            Active = false,
            Components = [new Image { Box = new(Looks.Ink.WithAlpha(0.7f)) }],
            Children =
            [
                new("Card")
                {
                    Area = Area.Center(860, 640),
                    Components = [new Image { Box = Looks.Card }],
                    Children = [title, message, new("Buttons") { Area = Area.Bottom(120, 760, 130), Components = [new Row { Spacing = 40 }], Children = [no, yes] }],
                },
            ],
        };
        return new("Alert")
        {
            Layer = Layers.Alert,
            Components =
            [
                new Canvas(),
                new AlertPanel
                {
                    alertPanelObject = window, titleText = title.Get<Label>()!, messageText = message.Get<Label>()!,
                    positiveButton = yes.Get<Button>()!, negativeButton = no.Get<Button>()!,
                },
            ],
            Children = [window],
        };
    }
}
