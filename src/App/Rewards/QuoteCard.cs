/*
 * Builds the card with the worth of the next reward and hands its label, container and animator to
 * a LevelRewardQuote. The animator brings the card in and out as its parameter Appear changes, and
 * tells the quote when the card has arrived.
 */
namespace Pelmora.Rewards;

/// <summary>What the next reward is worth; it comes in from the right, beside the knife that waits.</summary>
static class QuoteCard
{
    const float Away = 500;

    public static SceneObject Build()
    {
        LevelRewardQuote quote = null!;
        var amount = new Label(Looks.Strong with { Size = 50 }) { Align = Align.Left };
        var card = new SceneObject("Card")
        {
            Area = Area.Fill(), Active = false,
            Components = [new Image { Box = Looks.Card }],
            Children =
            [
                Icons.Icon("coin", Area.At(Align.Left, Align.Center, 100, 100, 56)),
                new("Caption") { Area = Area.Fill(116, 12, 14, 64), Components = [new Label(Looks.Caption with { Size = 28 }) { Text = "Next reward", Align = Align.Left }] },
                new("Number") { Area = Area.Fill(116, 42, 14, 10), Components = [amount] },
            ],
        };
        // Appear is a number, not a flag: 1 brings the card in and 0 sends it away. The card is
        // switched off only after it has slid out, so it stays visible on the way.
        var animator = Animator.InRealTime(
            new State("Away").To("Here", "Appear", 1f),
            new State("Here", card.SwitchTo(true).At(0, card.MoveToX(0, 0.4f, Ease.OutCubic, from: Away)).At(0, card.FadeTo(1, 0.2f, from: 0)).Then(() => quote.OnAppearAnimationDone()))
                .To("Leaving", "Appear", 0f),
            new State("Leaving", card.MoveToX(Away, 0.35f, Ease.InBack).At(0.15f, card.FadeTo(0, 0.2f)).Then(card.SwitchTo(false))).To("Away"));
        // Assigned after the animator that it needs; the timeline reads the variable only when it
        // plays.
        quote = new() { _Animator = animator, _QuoteAmount = amount, _container = card, restrictToScenes = SceneChecker.GameScenes };
        // Animator and quote sit on the outer object, because the card itself starts inactive and
        // is switched on by the animator.
        return new("Next reward") { Area = Area.Bottom(230, 330, 110, 356), Components = [new CanvasGroup { TakesPointer = false }, animator, quote], Children = [card] };
    }
}
