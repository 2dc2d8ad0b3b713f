/*
 * Builds the popup that shows a text to share, whose buttons call a ShareSheet to copy, mail or
 * close, while the sheet answers through Copied when the text has been copied.
 */
namespace Pelmora.Referrals;

/// <summary>A text to be sent to somebody, and the ways to do so.</summary>
static class ShareWindow
{
    /// <summary>
    /// A template rather than one kept window, because closing destroys the object instead of
    /// hiding it.
    /// </summary>
    public static readonly Template<ShareSheet> Template = new(Build);

    static SceneObject Build()
    {
        ShareSheet sheet = null!;
        Label title = new(Looks.Title), text = new(Looks.Body with { Size = 30 }) { Marked = false, Wraps = true };
        var copy = Looks.GoButton.Button("Copy", Area.Fill(), () => sheet.Copy());
        var ground = new SceneObject("Text")
        {
            Area = Popup.Line(270),
            Components = [new Image { Box = Looks.Inset with { Radius = 28 } }],
            Children = [new("Words") { Area = Area.Fill(34, 20, 34, 20), Components = [text] }],
        };
        sheet = new() { titleLabel = title, textLabel = text, Copied = new(Confirm) };
        return Popup.Alone("Share", Layers.Browser, sheet,
            Popup.Text("Title", title), ground, Popup.Room(10),
            Popup.Answers(Looks.QuietButton.Button("Email", Area.Fill(), () => sheet.Mail()), copy),
            Looks.QuietButton.Button("Close", Popup.Line(110), () => sheet.Object.Destroy()).OnEscape());

        // The caption is never set back: it stays until the window is destroyed, and the next
        // window begins with "Copy" again. Copying twice only repeats the bounce.
        void Confirm()
        {
            copy.GetInChildren<Label>()!.Text = "Copied!";
            copy.PunchScale(new(0.08f), 0.3f, vibrato: 2).InRealTime().Play();
        }
    }
}
