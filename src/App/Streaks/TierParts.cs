/*
 * Makes the small pieces that show a tier's bonus, cost, reward and badge. Each method builds the
 * object and, through its out parameter, gives the component that fills it, already tied to
 * Tiers.Theme; the caller puts the object in its tree and passes the component to its display.
 * Sizes are worked out from Area.Extra, so the areas given must have a fixed size and not stretch
 * with their parent.
 */
namespace Pelmora.Streaks;

/// <summary>What several places tell of a tier.</summary>
static class TierParts
{
    const float Border = 5;

    /// <summary>What a tier adds to points, in its colours.</summary>
    public static SceneObject Bonus(Area area, out BonusPanelDisplay display)
    {
        // Half the height rounds the ends fully: a height of 74 gives a radius of 37, and the
        // fill, 5 further in on each side, gets 32, which keeps the border equally wide around the
        // curve.
        var round = new BoxStyle(Color.White) { Radius = area.Extra.Y / 2 };
        Image border = new() { Box = round, TakesPointer = false }, fill = new() { Box = round with { Radius = round.Radius - Border }, TakesPointer = false };
        var text = new Label(Looks.Strong) { Size = area.Extra.Y * 0.5f, SmallestSize = 18 };
        display = new() { theme = Tiers.Theme, bonusText = text, fillImage = fill, borderImage = border };
        return new("Bonus")
        {
            Area = area,
            Components = [border, display],
            Children = [new("Fill") { Area = Area.Fill(Border), Components = [fill] }, new("Text") { Area = Area.Fill(22, 4, 22, 4), Components = [text] }],
        };
    }

    /// <summary>What a missed day costs: a number and a token.</summary>
    public static SceneObject Cost(Area area, float size, out ConsumptionPanelDisplay display)
    {
        // The row puts the number before the token; at size 52 its letters are 37.44 high beside a
        // token of 52.
        var number = new Label(Looks.Strong) { Size = size * 0.72f, Color = Looks.Danger };
        var token = Token(Area.Center(size, size), out var loader);
        display = new() { theme = Tiers.Theme, consumptionText = number, rewardLoader = loader };
        return new("Cost") { Area = area, Components = [new Row { Spacing = 6, Align = Align.Left }, display], Children = [Word.Of(number), token] };
    }

    /// <summary>The place of a reward, which is drawn with all around it.</summary>
    public static SceneObject Token(Area area, out RewardLoader loader)
    {
        // Content is laid out for a width of 96 and scaled to the area: 52 gives about 0.54, 124
        // about 1.29. The scale sits on the inner object, so the outer one can be animated around
        // 1.
        var place = new SceneObject("Reward") { Area = Area.Center(1, 1), LocalScale = new(area.Extra.X / 96) };
        loader = new() { theme = Tiers.Theme, questRewardContainer = place, disableSortingLayerOverride = true };
        return new("Place") { Area = area, Components = [loader], Children = [place] };
    }

    /// <summary>The place of a badge.</summary>
    public static SceneObject Badge(Area area, out BadgeLoader loader)
    {
        // The shift lies outside the scaled space, so it is scaled by hand: a width of 120 gives a
        // scale of 0.92 and a shift of -18.5.
        var place = new SceneObject("Badge") { Area = Area.Center(1, 1, 0, -20 * area.Extra.X / 130), LocalScale = new(area.Extra.X / 130) };
        loader = new() { theme = Tiers.Theme, badgeContainer = place };
        return new("Place") { Area = area, Components = [loader], Children = [place] };
    }
}
