namespace Pelmora.CashOut;

/// <summary>Asks after a cash-out how it was, with a face for each answer.</summary>
static class SurveyWindow
{
    const float Face = 128, Gap = 18;

    public static OpinionSurveyHandler Build()
    {
        OpinionSurveyHandler.EmojiSelection[] faces = [.. Enumerable.Range(1, 5).Select(Choice)];
        var flash = new Image { Box = new(Color.White) { Radius = 40 }, TakesPointer = false };
        var words = new TextInput { Style = Looks.Input, Placeholder = "Tell us more, if you like", Limit = 500 };
        SceneObject send = Looks.GoButton.Button("Send", Popup.Line(132)), skip = Looks.QuietButton.Button("Skip", Popup.Line(120)).OnEscape();
        send.Get<Image>()!.Color = Looks.Caption.Color; // Until a face is chosen.
        var it = new OpinionSurveyHandler
        {
            Emojis = faces, SubmitButton = send.Get<Button>()!, SkipButton = skip.Get<Button>()!, OptionalFeedbackField = words, EmojiFlashPanel = flash,
        };
        words.Submitted.Add(it.OpinionSubmitted);
        Popup.Over("Survey",
            Popup.Text("Title", new(Looks.Title) { Text = "How was it?" }),
            new("Faces")
            {
                Area = Popup.Line(Face + 40),
                Components = [flash, new Row { Spacing = Gap }],
                Children = [.. faces.Select(face => face.Button.Object)],
            },
            new("Words") { Area = Popup.Line(112), Components = [words] },
            send, skip).Add(it);
        return it;
    }

    static OpinionSurveyHandler.EmojiSelection Choice(int stars)
    {
        var outline = new Image { Box = new(Color.Clear) { Radius = Face, Outline = Color.White, OutlineWidth = 10 }, TakesPointer = false };
        var button = new Button();
        _ = new SceneObject($"Face {stars}")
        {
            Area = Area.Center(Face, Face),
            Components = [new Image { Box = new(Color.Clear) { Radius = Face } }, button],
            Children = [Icons.Icon($"face-{stars}", Area.Fill(6)), new("Outline") { Area = Area.Fill(-6), Components = [outline] }],
        };
        button.Clicked.Add(() => button.Object.PunchScale(new(0.18f), 0.4f, vibrato: 2).InRealTime().Play());
        return new(outline, button, stars);
    }
}
