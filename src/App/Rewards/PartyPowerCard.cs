/*
 * Builds the card for party power and the animator that shows it in one of two ways. Show leads to
 * Step, which deducts power and then shows the points; ShowNone leads to None, which unfolds a
 * hint instead. Both report their end to PartyPower and then rest in Here until both flags are
 * false. LeavesWithTheRun clears the flags when the next run begins, and the card slides out.
 */
namespace Pelmora.Rewards;

/// <summary>How many more levels earn points; it comes in from the left and counts down.</summary>
static class PartyPowerCard
{
    /// <summary>
    /// The outer object stays at X, and the card inside it starts 800 further to the left.
    /// </summary>
    const float X = -370, Away = -800;

    // A ring and some paper out of the icon.
    static readonly Template burst = new(() => new("Burst") { Area = Area.Center(1, 1), Components = [Game.Effects.Ring(260, 0.35f), Confetti.Burst(18, (300, 900), atOnce: true)] });

    public static SceneObject Build()
    {
        var number = new Label(Looks.Strong with { Size = 48 });
        var icon = Icons.Icon("party-power", Area.At(Align.Left, Align.Center, 116, 116, 52));
        var hint = new SceneObject("Hint")
        {
            Area = Area.Bottom(-52, 306, 84),
            Components = [new Image { Box = new(Looks.Ink.WithAlpha(0.9f)) { Radius = 28 } }],
            Children = [new("Text") { Area = Area.Fill(14, 6, 14, 6), Components = [new Label(Looks.Caption with { Size = 27 }) { Text = "No points until\nit is refilled" }] }],
        };
        var card = new SceneObject("Card")
        {
            Area = Area.Fill(), Active = false,
            Children =
            [
                hint,
                new("Box") { Area = Area.Fill(), Components = [new Image { Box = Looks.Card }] },
                new("Caption") { Area = Area.Fill(104, 16, 14, 82), Components = [new Label(Looks.Caption with { Size = 28 }) { Text = "Party power" }] },
                new("Number") { Area = Area.Fill(104, 44, 14, 14), Components = [number] },
                icon,
            ],
        };
        // Here waits for both flags because only one may have brought the card in: after ShowNone,
        // Show is already false, and asking for that alone would send the card away at once. The
        // animator is made after the card, as number.Object is the object there that holds the
        // label.
        var animator = Animator.InRealTime(
            new State("Away").To("Step", "Show").To("None", "ShowNone"),
            new State("Step", Step(card, hint, number.Object, icon)).To("Here"),
            new State("None", None(card, hint, icon)).To("Here"),
            new State("Here").To("Leaving", "Show", false).And("ShowNone", false),
            new State("Leaving", card.MoveToX(Away, 0.35f, Ease.InBack).At(0.15f, card.FadeTo(0, 0.2f)).Then(card.SwitchTo(false)).Then(() => PartyPower.Instance.SetIsHidden())).To("Away"));
        // LeavesWithTheRun looks for the animator on its own object, so the two must stay
        // together. They sit outside the card, which is inactive between its appearances.
        return new("Party power")
        {
            Area = Area.Top(RewardsOverlay.Side, 306, 132, X),
            Components = [new CanvasGroup { TakesPointer = false }, animator, new LeavesWithTheRun(), new PartyPower { PartyPowerText = number, PartyPowerAnimator = animator, Icon = icon, Explosion = burst }],
            Children = [card],
        };
    }

    // PartyPower changes the number half a second after it has asked for the panel, so that is when the icon bursts.
    static Timeline Step(SceneObject card, SceneObject hint, SceneObject number, SceneObject icon) => Come(card)
        .At(0, hint.SwitchTo(false))
        .At(0.5f, () => PartyPower.Instance.DeductPartyPower())
        .At(0.5f, number.PunchScale(new(0.2f), 0.5f, vibrato: 3)).At(0.5f, icon.PunchAngle(18, 0.5f, vibrato: 4))
        .At(0.6f, () => PartyPower.Instance.ShowPoints())
        .At(1, Done);

    /// <summary>
    /// Deducts nothing and shows no points. The hint unfolds at 0.25, when the card has almost
    /// arrived.
    /// </summary>
    static Timeline None(SceneObject card, SceneObject hint, SceneObject icon) => Come(card)
        .At(0, hint.SwitchTo(true)).At(0.25f, hint.ScaleTo(1, 0.3f, Ease.OutBack, from: 0))
        .At(0.5f, icon.PunchAngle(14, 0.5f, vibrato: 6))
        .At(1, Done);

    /// <summary>
    /// Step and None add to this timeline with times counted from its start, not from its end: the
    /// slide is over at 0.3, and what they place at 0.5 comes 0.2 seconds later.
    /// </summary>
    static Timeline Come(SceneObject card) => card.SwitchTo(true)
        .At(0, card.MoveToX(0, 0.3f, Ease.OutCubic, from: Away)).At(0, card.FadeTo(1, 0.15f, from: 0))
        .At(0, () => PartyPower.Instance.SetIsVisible());

    /// <summary>
    /// Both ways call this after 1 second, so PartyPower learns of the end whether or not power was
    /// deducted.
    /// </summary>
    static void Done()
    {
        PartyPower.Instance.PartyPowerPopupAnimationDone();
        PartyPower.Instance.PartyPowerAnimationDone();
    }
}
