namespace Pelmora.Messages;

/// <summary>What the player sees in place of a web page that can't be shown.</summary>
static class PageNoticeWindow
{
    const float Gap = 28;

    public static readonly Template<PageNotice> Template = new(Build);

    static SceneObject Build()
    {
        Label title = new(Looks.Title), message = new(Looks.Body);
        var button = Looks.GoButton.Button("Open", Popup.Line(124));
        return new("Page Notice")
        {
            Area = Area.Fill(),
            Components =
            [
                new Image { Box = new(Looks.Panel) { FillBelow = Looks.Above } },
                new Column { Spacing = Gap, Align = new(0.5f) },
                new PageNotice { titleText = title, messageText = message, button = button.Get<Button>()!, buttonText = button.GetInChildren<Label>()! },
            ],
            Children =
            [
                Icons.Icon("browser", Popup.Line(200)),
                Popup.Text("Title", title), Popup.Text("Message", message), Popup.Room(10), button,
            ],
        };
    }
}
