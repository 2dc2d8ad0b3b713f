/*
 * Builds the panel that shows the points of a level and plays its two animations, one without a
 * multiplier and one with it. Both begin with Roll, in which a strip of numbers moves down behind
 * a mask until the real one stands in view, and end with Leave, which sets off the coins and
 * reports to PointsAnimation. PointsAnimation also gets the labels and the animator from
 * RewardsOverlay. The panel is used again and again, so each animation first undoes what the last
 * one left behind.
 */
namespace Pelmora.Rewards;

/// <summary>The points that a level has earned: numbers roll past, the multiplier strikes if there is one, and coins burst out.</summary>
sealed class EarnedPanel
{
    const int Decoys = 5;
    /// <summary>
    /// Roll starts at 0.2 and takes 0.65 seconds, so it ends at 0.85, just when the badge is
    /// stamped; the strike lands at 1. A change to RollSeconds has to be carried over to Stamp.
    /// </summary>
    const float Line = 130, RollSeconds = 0.65f, Stamp = 0.85f, Strike = 0.15f, Struck = Stamp + Strike;

    readonly SceneObject window, result, badge;

    public EarnedPanel()
    {
        // The slots are stacked upwards 130 apart, with the real number above the five decoys at
        // 650. Moving the strip by -650 brings it into the window.
        Slots = new("Slots")
        {
            Area = Area.Fill(),
            Children = [.. Enumerable.Range(0, Decoys).Select(i => Slot("Decoy", i, Number())), Slot("Text - Points Earned", Decoys, Points)],
        };
        // The panel is 150 high and the margins take 10 above and below, which leaves 130: exactly
        // one slot. The mask hides the others.
        window = new("Window") { Area = Area.Fill(134, 10, 30, 10), Components = [new Mask()], Children = [Slots] };
        // Covers the same area as the window but lies outside the mask, so the result takes the
        // number's place and can overshoot without being cut off.
        result = new("Result") { Area = Area.Fill(134, 10, 30, 10), Components = [Result] };
        badge = new("Multiplier")
        {
            Area = Area.At(Align.TopRight, Align.Center, 180, 92, -66, 4), LocalAngle = 8,
            Components = [new Image { Box = Looks.AccentButton.Box }],
            Children = [new("Number") { Area = Area.Fill(12), Components = [Multiplier] }],
        };
        // The default scale is zero, the size from which Roll lets the panel grow and to which
        // Leave shrinks it.
        Panel = new("Panel")
        {
            Active = false, LocalScale = default,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Looks.Ink.WithAlpha(0.92f)) { Radius = 75, Outline = Looks.Accent, OutlineWidth = 7 } }],
            Children = [Icons.Icon("coin", Area.At(Align.Left, Align.Center, 176, 176, 40)), window, result, badge],
        };
        // The two triggers work from any state, so a new one can also cut into an animation that
        // is still running.
        Animator = Animator.InRealTime(
            new("Away"),
            new State("Points", Plain()).To("Away"),
            new State("Multiplied", Multiplied()).To("Away"),
            State.Any.To("Points", "Points Animation - Appear [Default]").To("Multiplied", "Points Animation - Appear [Multiplier]"));
    }

    public Animator Animator { get; }

    public SceneObject Panel { get; }

    public SceneObject Slots { get; }

    public Label Points { get; } = Number();

    public Label Result { get; } = Number(Looks.Accent);

    public Label Multiplier { get; } = new(Looks.AccentButton.Caption with { Size = 60 }) { SmallestSize = 30 };

    static PointsAnimation Told => PointsAnimation.Instance;

    public SceneObject Build() => new("Earned")
    {
        Area = Area.Center(470, 150),
        Components = [Animator, new CanvasGroup { TakesPointer = false }],
        Children = [Panel],
    };

    static Label Number(Color? color = null) => new(Looks.Number with { Size = 104, Color = color ?? Looks.Text }) { SmallestSize = 50 };

    static SceneObject Slot(string name, int place, Label label) => new(name) { Area = Area.Center(306, Line, 0, place * Line), Components = [label] };

    /// <summary>
    /// Result and badge may still be on from a multiplied round, so they are switched off first.
    /// The coins follow 0.1 seconds after the roll ends.
    /// </summary>
    Timeline Plain() => Leave(Roll().At(0, result.SwitchTo(false)).At(0, badge.SwitchTo(false)), 0.95f);

    /// <summary>
    /// The coins burst at 1.5, the panel starts to shrink at 1.95, and PointsAnimation hears of the
    /// end at about 2.15 seconds; without a multiplier that is at about 1.6.
    /// </summary>
    Timeline Multiplied() => Leave(Roll()
        .At(0, result.SwitchTo(false)).At(0, badge.SwitchTo(false))
        .At(Stamp, badge.SwitchTo(true)).At(Stamp, badge.ScaleTo(1, Strike, Ease.InCubic, from: 2.6f)).At(Stamp, badge.FadeTo(1, 0.12f, from: 0))
        .At(Struck, () => Told.PlayApplyMultiplierSound())
        .At(Struck, window.FadeTo(0, 0.1f)).At(Struck, result.SwitchTo(true)).At(Struck, result.ScaleTo(1, 0.35f, Ease.OutBack, from: 0.4f))
        .At(Struck, Panel.PunchAngle(-5, 0.4f, vibrato: 5)), 1.5f);

    /// <summary>Lets the panel come in and the numbers roll; each that passes ticks.</summary>
    Timeline Roll()
    {
        // The window gets its full alpha back at once, since a multiplied round leaves it faded
        // out.
        var roll = new Timeline()
            .At(0, Panel.SwitchTo(true)).At(0, Panel.ScaleTo(1, 0.3f, Ease.OutBack, from: 0)).At(0, window.FadeTo(1, 0, from: 1))
            .At(0.2f, Slots.MoveToY(-Decoys * Line, RollSeconds, Ease.OutCubic, from: 0));
        // Inverts the cubic easing to find when each slot arrives: the first of five is at 0.2 of
        // the way, so 1 - cbrt(0.8) = 0.07 of the time, or 0.25 seconds in. The last would tick
        // only at the very end; the limit of 0.7 moves it to about 0.66 seconds, when the strip
        // has covered 97 percent.
        for (var i = 1; i <= Decoys; i++) roll.At(0.2f + RollSeconds * MathF.Min(1 - MathF.Cbrt(1 - (float)i / Decoys), 0.7f), () => Told.PlayTickSound());
        return roll;
    }

    /// <summary>Lets the coins burst out and the panel go.</summary>
    Timeline Leave(Timeline shown, float at) => shown
        .At(at, () => Told.PlayExplosionAnimation())
        .At(at, Panel.PunchScale(new(0.15f), 0.3f, vibrato: 2))
        .At(at + 0.45f, Panel.ScaleTo(0, 0.2f, Ease.InBack)).Then(Panel.SwitchTo(false))
        .Then(() => Told.OnPanelAnimationDone());
}
