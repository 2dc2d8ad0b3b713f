/*
 * Puts the tier card and the token card in one column and ties both to a single
 * ProgressionDisplay. Build makes the mascot first, because TierCard places it while the display
 * needs it as a container, then collects the bar, badges, receptacle and the rise animation for
 * the display. Receptacle builds the token with its total, its two animators and its sparks.
 */
namespace Pelmora.Streaks;

/// <summary>The way through the tiers: the player's tokens, and a bar on which the badges stand.</summary>
static class TokenCard
{
    /// <summary>
    /// Left and Right are the gaps beside the bar; the left one leaves room for the receptacle.
    /// </summary>
    const float Height = 262, Left = 196, Right = 70, BadgeScale = 0.74f, BarHeight = 50, BarY = 62;

    // The number of a badge lies on the bar.
    const float BadgeY = BarY + 67 * BadgeScale;

    /// <summary>
    /// Every badge made from this template is its own container: the loader sits on the object that
    /// it fills. BadgeScale shrinks it here and is also in BadgeY, 62 + 67 * 0.74 = 111.58, so that
    /// the number stays on the bar at another scale.
    /// </summary>
    static readonly Template<BadgeLoader> badge = new(() =>
    {
        var place = new SceneObject("Badge place") { Area = Area.Center(130, 170), LocalScale = new(BadgeScale) };
        place.Add(new BadgeLoader { theme = Tiers.Theme, badgeContainer = place });
        return place;
    });

    public static SceneObject Build(out ProgressionDisplay display)
    {
        var (heading, mascot) = (new Label(Looks.Strong) { SmallestSize = 24 }, TierCard.Mascot());
        // Stretched over the card with 196 + 70 = 266 taken off, the bar is 734 wide; moving its
        // centre by (196 - 70) / 2 = 63 leaves 196 free on the left and 70 on the right.
        var bar = Bars.Delayed(new() { AnchorMin = Align.BottomLeft, AnchorMax = Align.BottomRight, Extra = new(-Left - Right, BarHeight), Position = new((Left - Right) / 2, BarY) });
        // The same span as the bar, so that a place along one is the same place along the other.
        // Change both together.
        var badges = new SceneObject("Badges") { Area = new() { AnchorMin = Align.BottomLeft, AnchorMax = Align.BottomRight, Extra = new(-Left - Right, 170), Position = new((Left - Right) / 2, BadgeY) } };
        var receptacle = Receptacle(out var tokens);
        var tier = TierCard.Build(mascot, out var current, out var rise);
        display = new()
        {
            theme = Tiers.Theme, streakRewardReceptacle = tokens, currentTierDisplay = current, progressBar = bar.Get<DelayedProgressBar>()!,
            progressionHeaderText = heading, progressionBadgeContainer = badges, mascotContainer = mascot, badgeLoaderTemplate = badge, Rise = rise,
        };
        // The height is that of the tier card, 370, the column's spacing, 18, and this card's 262,
        // 650 in all. The first two are written out here and must follow a change of
        // TierCard.Height or Spacing.
        return new("Progress")
        {
            Area = Area.Center(1000, 370 + 18 + Height),
            Components = [display, new Column { Spacing = 18, StretchesWidth = true }],
            Children =
            [
                tier,
                new("Tokens")
                {
                    Area = Area.Center(1000, Height),
                    Components = [new Image { Box = Looks.Card }],
                    Children = [new("Heading") { Area = Area.Fill(30, 14, 30, Height - 70), Components = [heading] }, bar, badges, receptacle],
                },
            ],
        };
    }

    /// <summary>Where tokens fly to.</summary>
    static SceneObject Receptacle(out StreakRewardReceptacle receptacle)
    {
        var total = new Label(Looks.Number with { Size = 58, OutlineWidth = 12, Outline = Looks.Ink }) { SmallestSize = 30 };
        var token = TierParts.Token(Area.Center(124, 124), out var loader);
        // The sparks wait for onBadgeFlashed below, which plays them.
        var sparks = new ParticleSystem
        {
            Sprites = [Game.Bits.Spark], Colors = [Looks.Accent, Color.White], Bursts = [9], PlaysAtOnce = false, RealTime = true,
            Lifetime = (0.3f, 0.6f), Speed = (180, 420), Drag = 2, Direction = (0, 360), Size = (20, 44), SizeOverLife = Confetti.Shrink,
        };
        // The swell ends at scale 1, the token's resting size, because TierParts.Token keeps the
        // real scale on the object inside.
        var received = Animator.InRealTime(
            new State("Still"),
            new State("Receiving", token.ScaleTo(1.3f, 0.08f, Ease.OutQuad).Then(token.ScaleTo(1, 0.3f, Ease.OutBack))).To("Still"),
            State.Any.To("Receiving", "Received Reward"));
        // The sign is always in the tree and only its alpha hides it; the animation below starts
        // from 0 and ends there again.
        var sign = new SceneObject("Maxed")
        {
            Area = Area.Center(170, 62, 0, 92), Alpha = 0,
            Components = [new Image { Box = Looks.AccentButton.Box, TakesPointer = false }],
            Children = [new("Text") { Area = Area.Fill(8), Components = [new Label(Looks.AccentButton.Caption) { Text = "MAX", Size = 34 }] }],
        };
        // Setting "Maxed" shows the sign only while "Later" is false. It pops up, stays for 1.6
        // seconds and fades, and then the animator is ready for the next time.
        var maxed = Animator.InRealTime(
            new State("Away").To("Maxed", "Maxed").And("Later", false),
            new State("Maxed", sign.FadeTo(1, 0.1f).At(0, sign.ScaleTo(1, 0.35f, Ease.OutBack, from: 0.3f)).Wait(1.6f).Then(sign.FadeTo(0, 0.3f))).To("Away"));
        // Without a SoundEffects instance the badge flashes silently, and tick isn't read either.
        receptacle = new()
        {
            theme = Tiers.Theme, tokenRewardDestination = token, tokenTotalText = total, animator = received, maxTokenAnimator = maxed, rewardLoader = loader,
            onBadgeFlashed = new(sparks.Play, () => SoundEffects.Instance?.PlayLimitSound(SoundEffects.Instance.tick)),
        };
        // The animator is added afterwards because its timelines need the sign to exist first.
        sign.Add(maxed);
        return new("Your tokens")
        {
            Area = Area.At(Align.BottomLeft, Align.Center, 150, 170, 100, 100),
            Components = [receptacle, received, sparks],
            Children = [token, new("Total") { Area = Area.Bottom(22, 170, 70), Components = [total, new PopWithText()] }, sign],
        };
    }
}
