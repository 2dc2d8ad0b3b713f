namespace Pelmora.Dashboard;

/// <summary>Asks new players after some bosses whether they are having fun. It comes above the popup that tells of the boss.</summary>
static class FunQuestion
{
    // The news of the boss is told first.
    const int Bosses = 3;

    const float Delay = 1.5f, Turning = 0.14f, Thanks = 1.4f;

    public static SceneObject Build()
    {
        EarlyRatingRequestTrigger trigger = null!;
        var hands = new SceneObject("Hands")
        {
            Area = Area.Fill(0, 150, 0, 0),
            Components = [new Row { Spacing = 40, StretchesWidth = true, StretchesHeight = true }],
            Children = [Hand("No", Looks.QuietButton, 180, () => trigger.OnThumbsDownButtonPressed()), Hand("Yes", Looks.GoButton, 0, () => trigger.OnThumbsUpButtonPressed())],
        };
        var question = new SceneObject("Question") { Area = Area.Fill(), Children = [Looks.Title.Label("Are you having fun?", Area.Top(-60, Popup.Inner, 100)), hands] };
        var thanks = new SceneObject("Thanks") { Area = Area.Fill(), Alpha = 0, Children = [(Looks.Title with { Size = 60 }).Label("Thank you for telling us!", Area.Center(Popup.Inner, 100))] };
        var close = Icons.Button("close", Area.At(Align.TopRight, Align.Center, 92, 92, -24, -24), () => trigger.OnCloseButtonPressed()).OnEscape();
        close.Add(new LayoutElement { Ignored = true });

        var popup = Popup.Over("Having fun?", new("Content") { Area = Popup.Line(400), Children = [question, thanks] }, close);
        popup.Active = true;
        popup.Get<PopIn>()!.Delay = Delay;
        popup.Add(Shield.Build(Delay, popup.GetAllInChildren<Button>(inactiveToo: true)));
        var answers = new CanvasGroup();
        popup.Add(answers);
        // It covers what lies below before it is seen, so that the buttons there wait until it is answered.
        var whole = new SceneObject("Cover") { Active = false, Area = Area.Fill(), Components = [new Image { Color = Color.Clear }], Children = [popup] };
        whole.Add(Animator.InRealTime(
            new State("Asking").To("Thanking", "Thumbs Down").To("Over", "Close"),
            new State("Thanking", question.FadeTo(0, Turning).At(0, () => answers.Interactable = false).Then(thanks.FadeTo(1, Turning, from: 0)).Wait(Thanks)).To("Over"),
            new State("Over") { Behaviours = [new DisableSceneObjectAfterAnimationBehaviour()] }));
        trigger = new() { applicablePlatforms = EarlyRatingRequestTrigger.ApplicablePlatform.Android, minProgress = Bosses, ratingRequestDialogAnimator = whole.Get<Animator>()! };
        return new("Early rating") { Area = Area.Fill(), Components = [trigger], Children = [whole] };
    }

    static SceneObject Hand(string name, ButtonStyle style, float angle, Action pressed)
    {
        var button = style.Button("", Area.Fill(), pressed);
        button.Name = name;
        var hand = Icons.Icon("thumb-up", Area.Center(150, 150));
        hand.LocalAngle = angle;
        button.Add(hand);
        return button;
    }
}
