namespace Pelmora.Accounts;

/// <summary>How the pages of the account's screen are built, and how one takes the place of another.</summary>
static class AccountPage
{
    const float Margin = 50, HeadingHeight = 204, Gap = 28, RowHeight = 132, Rise = 60;

    /// <summary>A page with a heading and a way back; its content lies below, from the top.</summary>
    public static SceneObject Build(string title, Action back, params IReadOnlyList<SceneObject> content) => new(title)
    {
        Area = Area.Column(Canvas.Reference.X),
        Children =
        [
            Icons.Button("back", Area.At(Align.TopLeft, Align.Center, 124, 124, 102, -102), back).OnEscape(),
            Looks.Title.Label(title, Area.Top(-102, 700, 100)),
            new("Content")
            {
                Area = Area.Fill(Margin, HeadingHeight, Margin, Margin),
                Components = [new Column { Spacing = Gap, StretchesWidth = true, Align = Align.Top }],
                Children = content,
            },
        ],
    };

    /// <summary>A page that asks for a decision, in the middle of the screen; the last answer is the way on.</summary>
    public static SceneObject Question(string title, string icon, string text, IReadOnlyList<SceneObject> more, params IReadOnlyList<SceneObject> answers) => new(title)
    {
        Active = false,
        Area = Area.Column(Canvas.Reference.X),
        Children =
        [
            new("Panel")
            {
                Area = Area.Center(Popup.Inner + 120, 600),
                Components = [new Image { Box = Looks.Card }, new Column { Padding = new(60), Spacing = Gap }, new FitToContent()],
                Children =
                [
                    Icons.Icon(icon, Popup.Line(180)),
                    Popup.Text("Title", new(Looks.Title) { Text = title }),
                    Popup.Text("Text", new(Looks.Body) { Text = text }),
                    .. more,
                    Popup.Room(10),
                    Popup.Answers(answers),
                ],
            },
        ],
    };

    /// <summary>A line that leads somewhere.</summary>
    public static SceneObject Row(string caption, string icon, Action pressed) => new(caption)
    {
        Area = Area.Center(980, RowHeight),
        Components = [new Image { Box = Looks.QuietButton.Box }, new Button { Clicked = new(pressed) }],
        Children =
        [
            Icons.Icon(icon, Area.At(Align.Left, Align.Center, 84, 84, 84)),
            new("Caption") { Area = Area.Fill(160, 0, 110, 0), Components = [new Label(Looks.Strong with { Size = 44 }) { Text = caption, Align = Align.Left }] },
            Icons.Arrow(),
        ],
    };

    /// <summary>Lets a page take the place of whichever is seen.</summary>
    public static Timeline Turn(SceneObject page, IEnumerable<SceneObject> all) => new Timeline()
        .At(0, () =>
        {
            foreach (var other in all.Where(other => other != page)) Pages.Leave(other, new(0, Rise));
        })
        .At(0, page.SwitchTo(true)).At(0, page.FadeTo(1, 0.16f, from: 0)).At(0, page.MoveToY(0, 0.3f, Ease.OutCubic, from: -Rise));
}
