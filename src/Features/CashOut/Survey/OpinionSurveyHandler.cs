namespace TovraSDK;

/// <summary>Asks the player after a cash-out what they think: a face, and a few words if they like.</summary>
public sealed class OpinionSurveyHandler : Component
{
    const float EMOJI_FLASH_TIME = 0.5f;
    const string FEEDBACK_MESSAGE = "recordFeedback", USER_RATING = "stars", USER_FEEDBACK = "text";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<OpinionSurveyHandler>();
    static readonly Color yellow = new(1, 235 / 255f, 4 / 255f), red = new(1, 0, 0);

    Color notYet;

    /// <summary>A face that the player can choose.</summary>
    /// <param name="Outline">Seen around the chosen one.</param>
    /// <param name="Button">Chooses it.</param>
    /// <param name="Rating">The stars that it stands for.</param>
    public sealed record EmojiSelection(Image Outline, Button Button, int Rating);

    /// <summary>Leads to the dashboard at the end.</summary>
    public CashOutUI CashOutHandler { get; set; } = null!;

    public required EmojiSelection[] Emojis { get; init; }

    /// <summary>Sends the opinion; until a face is chosen its image has the colour that the scene gives it.</summary>
    public required Button SubmitButton { get; init; }

    /// <summary>Leaves the survey.</summary>
    public required Button SkipButton { get; init; }

    public required TextInput OptionalFeedbackField { get; init; }

    /// <summary>Flashes behind the faces when the player forgets them.</summary>
    public required Image EmojiFlashPanel { get; init; }

    /// <summary>The face that the player has chosen.</summary>
    public EmojiSelection? SelectedEmoji { get; private set; }

    /// <summary>Takes a face; from then on the player can type.</summary>
    public void EmojiSelected(EmojiSelection selection)
    {
        Mark(selection);
        Focus.Clear();
        SubmitButton.Get<Image>()!.TintTo(Color.White, 0.15f).Play();
    }

    /// <summary>Sends the opinion and leaves, or reminds the player of the faces.</summary>
    public void OpinionSubmitted()
    {
        if (SelectedEmoji is not { } chosen)
        {
            FlashTheEmojiPanel();
            return;
        }
        log.Log($"rating {chosen.Rating}: {OptionalFeedbackField.Text}");
        Send(chosen.Rating, OptionalFeedbackField.Text);
        Leave();
    }

    /// <summary>Draws the eye to the faces.</summary>
    public void FlashTheEmojiPanel()
    {
        const float part = EMOJI_FLASH_TIME / 4;
        EmojiFlashPanel.TintTo(yellow, part, from: yellow.WithAlpha(0)).Then(EmojiFlashPanel.TintTo(red, part))
            .Then(EmojiFlashPanel.TintTo(yellow, part)).Then(EmojiFlashPanel.TintTo(yellow.WithAlpha(0), part)).Play();
    }

    protected override void Created()
    {
        notYet = SubmitButton.Get<Image>()!.Color;
        SkipButton.Clicked.Add(Leave);
        SubmitButton.Clicked.Add(OpinionSubmitted);
        foreach (var emoji in Emojis) emoji.Button.Clicked.Add(() => EmojiSelected(emoji));
    }

    /// <summary>Begins anew.</summary>
    protected override void Enabled()
    {
        Mark(null);
        SubmitButton.Get<Image>()!.Color = notYet;
        EmojiFlashPanel.Color = yellow.WithAlpha(0);
        OptionalFeedbackField.Text = "";
    }

    protected override void Step()
    {
        if (SelectedEmoji is null || OptionalFeedbackField.IsFocused) return;
        Focus.Offer(OptionalFeedbackField);
        OptionalFeedbackField.Caret = OptionalFeedbackField.Text.Length; // Who has chosen another face goes on writing, with nothing selected.
    }

    void Leave()
    {
        CashOutHandler.ToDashboardScene();
        Object.Active = false;
    }

    void Mark(EmojiSelection? selection)
    {
        SelectedEmoji = selection;
        foreach (var emoji in Emojis) emoji.Outline.Active = emoji == selection;
    }

    // Nobody waits for the answer, and nobody misses an opinion that got lost.
    static async void Send(int stars, string text)
    {
        try
        {
            await CloudFunctions.CallHttpsFunctionAsync(FEEDBACK_MESSAGE, new() { [USER_RATING] = stars, [USER_FEEDBACK] = text });
        }
        catch (Exception e)
        {
            log.LogWarning($"An opinion got lost: {e.Message}");
        }
    }
}
