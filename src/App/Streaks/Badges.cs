/*
 * Builds templates for tier badges and the animator that lights them. Each badge is a shield with
 * a glow behind it and three labels, which BadgeDisplay fills and shows. BadgeDisplay also holds
 * the animator, whose states react to "Active", "InstantActive" and "Flash".
 */
namespace Pelmora.Streaks;

/// <summary>The badges of the streak's tiers: each has a shield of its own, and glows while it is the player's.</summary>
static class Badges
{
    const float Size = 130;

    static readonly TextStyle number = new(34, Looks.Text) { Bold = true, OutlineWidth = 9, Outline = Looks.Ink };

    /// <summary>The picture of a tier, counted from 0.</summary>
    public static string Picture(int tier) => $"art/streak/badge-{tier}.png";

    /// <summary>The badge of a tier. Below it stands what the tier takes; on it, if wanted, what it brings.</summary>
    public static Template<BadgeDisplay> Of(int tier, bool tellsBonus = false) => new(() =>
    {
        // Made ahead of the tree because each label is used twice: placed in the badge and handed
        // to BadgeDisplay.
        Label tokens = new(number), bonus = new(number), sign = new(number) { Text = "%" };
        // Starts at alpha 0, which is where the Dark timelines leave it.
        var glow = new SceneObject("Glow")
        {
            Area = Area.Center(Size * 2, Size * 2, 0, 20), Alpha = 0,
            Components = [new Image { Sprite = Game.Bits.Glow, Color = Looks.Accent, TakesPointer = false }],
        };
        // The badge is 170 high and the shield 130, so raising it by 20 puts it flush with the top
        // and leaves 40 below for the tokens.
        var shield = new SceneObject("Shield")
        {
            Area = Area.Center(Size, Size, 0, 20),
            Components = [new Image { Sprite = Assets.Sprite(Picture(tier)), TakesPointer = false }],
            Children = [new("Bonus") { Area = Area.Center(Size, 40, 0, -46), Components = [new Row { Spacing = 5 }], Children = [Word.Of(bonus), Word.Of(sign)] }],
        };
        var animator = Lights(shield, glow);
        return new("Badge")
        {
            Area = Area.Center(Size, Size + 40),
            Components =
            [
                animator,
                new BadgeDisplay { animator = animator, showRewardPercentage = tellsBonus, requiredTokensText = tokens, rewardPercentageText = bonus, percentageText = sign },
            ],
            Children = [glow, shield, new("Tokens") { Area = Area.Bottom(18, Size, 40), Components = [tokens] }],
        };
    });

    static Animator Lights(SceneObject shield, SceneObject glow)
    {
        // The glow is placed at 0 and so runs beside the scaling. With 0 seconds the same timeline
        // is a jump, which serves the "at once" states.
        Timeline Lit(float seconds) => shield.ScaleTo(1.15f, seconds, Ease.OutBack).At(0, glow.FadeTo(0.8f, seconds));
        Timeline Dark(float seconds) => shield.ScaleTo(1, seconds, Ease.OutQuad).At(0, glow.FadeTo(0, seconds));
        // A flash takes 0.15 + 0.45 = 0.6 seconds and goes on to Dark without a condition.
        return Animator.InRealTime(
            Off(new("Dark", Dark(0.2f))), Off(new("Dark at once", Dark(0))), On(new("Lit", Lit(0.35f))), On(new("Lit at once", Lit(0))),
            new State("Flashing", Lit(0.15f).Then(Dark(0.45f))).To("Dark"));

        // With "InstantActive" and "Active" both set, the last two ways match, so the instant one
        // has to stand ahead of the plain one.
        static State Off(State state) => state.To("Flashing", "Flash").To("Lit at once", "InstantActive").And("Active").To("Lit", "Active");
        static State On(State state) => state.To("Dark at once", "InstantActive").And("Active", false).To("Dark", "Active", false);
    }
}
