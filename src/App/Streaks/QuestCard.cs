namespace Pelmora.Streaks;

/// <summary>The quests of the day, and when there are new ones.</summary>
static class QuestCard
{
    const float Heading = 64, Gap = 12;

    public static SceneObject Build(Action timeIsOver, out QuestListDisplay list, out CountdownTimer timer)
    {
        // The label is made here but placed further down beside the timer, in an object that fits
        // its width to the text.
        timer = new() { countdownText = new(Looks.Strong) { Align = Align.Right, Size = 32 }, timerStyle = CountdownTimer.Style.TwoMostSignificant, onTimerEnd = new(timeIsOver) };
        // Anchored to the whole view but hung from its top, so that it grows downwards as quests
        // are added. FillsParent goes with the fitting to content.
        var rows = new SceneObject("Quests")
        {
            Area = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Pivot = Align.Top, Extra = default },
            Components = [new Column { Spacing = Gap, StretchesWidth = true, Align = Align.Top, Padding = new(0, 0, 0, 8) }, new FitToContent { FillsParent = true }],
        };
        var loading = Loading();
        list = new() { questTemplate = QuestRow.Template, questContainerContent = rows, questContainerLoading = loading };
        // The preferred height has room for five quests: heading, five rows with a gap each, and
        // 20 to spare. When space is short the card can shrink to 260, and the list scrolls.
        return new("Today")
        {
            Area = Area.Center(1000, 600),
            Components = [new LayoutElement { MinHeight = 260, PreferredHeight = Heading + 5 * (QuestRow.Height + Gap) + 20 }, list],
            Children =
            [
                new("Heading")
                {
                    // Stretches along the top edge, 16 narrower than the card. The list starts 6
                    // below it, at 64 + 6 = 70, so a change of Heading moves both.
                    Area = new() { AnchorMin = Align.TopLeft, AnchorMax = Align.TopRight, Pivot = Align.Top, Extra = new(-16, Heading) },
                    Children =
                    [
                        new("Title") { Area = Area.Fill(), Components = [new Label(Looks.Strong) { Text = "Today's quests", Align = Align.Left, Size = 44 }] },
                        new("New ones")
                        {
                            Area = Area.Fill(),
                            Components = [new Row { Spacing = 12, Align = Align.Right }],
                            Children = [Word.Of(new(Looks.WallCaption) { Text = "new ones in" }), new("Time") { Area = Area.Center(10, 44), Components = [timer.countdownText, timer, new FitToContent { Width = true, Height = false }] }],
                        },
                    ],
                },
                new("List") { Area = Area.Fill(0, Heading + 6, 0, 0), Components = [new ScrollView { Content = rows }, new FastDragFixer()], Children = [rows, loading] },
            ],
        };
    }

    /// <summary>Empty rows that breathe until the quests are there.</summary>
    static SceneObject Loading()
    {
        // Hidden at first; the list display holds it as its loading container. Three rows of a
        // quest's height and gap keep the layout like that of the real ones.
        var rows = new SceneObject("Loading")
        {
            Area = Area.Fill(), Active = false,
            Components = [new Column { Spacing = Gap, StretchesWidth = true, Align = Align.Top }],
            Children = [.. Enumerable.Range(0, 3).Select(_ => new SceneObject("Row") { Area = Area.Center(1000, QuestRow.Height), Components = [new Image { Box = new(Looks.Panel) { Radius = 28 }, TakesPointer = false }] })],
        };
        // Added afterwards because the animation needs the finished object. One breath is 0.6
        // seconds out and 0.6 back.
        rows.Add(Animator.InRealTime(new State("Breathing", rows.FadeTo(0.4f, 0.6f, Ease.InOutSine).AndBack().Repeat())));
        return rows;
    }
}
