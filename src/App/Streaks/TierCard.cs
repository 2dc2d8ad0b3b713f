/*
 * Builds the upper card of the streak screen and hands back the two things its caller needs to
 * drive it. Build creates the labels and, through TierParts, the badge, bonus and cost; the same
 * instances go into the CurrentTierDisplay and into the object tree, so what the display writes
 * shows on the card. The mascot comes from the caller, who makes it with Mascot and also keeps it
 * for its own display.
 */
namespace Pelmora.Streaks;

/// <summary>The player's tier: the mascot, and beside it what the tier is called, what it brings and what a missed day costs.</summary>
static class TierCard
{
    /// <summary>
    /// Texts start at 400 and may take 560, so they end at 960 on a card 1000 wide.
    /// </summary>
    const float Height = 370, Left = 400, Room = 560;

    /// <param name="mascot">The place of the mascot.</param>
    /// <param name="display">Shows the tier.</param>
    /// <param name="rise">Celebrates a higher one.</param>
    public static SceneObject Build(SceneObject mascot, out CurrentTierDisplay display, out Func<Action, Timeline> rise)
    {
        var name = new Label(Looks.Title) { Size = 76 };
        var badge = TierParts.Badge(Area.Center(120, 120), out var badges);
        var bonus = TierParts.Bonus(Area.At(Align.Left, Align.Left, 420, 74, Left, -12), out var bonusPanel);
        var cost = TierParts.Cost(Area.Center(130, 60), 52, out var consumption);
        SceneObject missed = Word.Of(new(Looks.WallCaption) { Text = "A missed day costs" }), free = Word.Of(new(Looks.WallCaption) { Text = "Missed days cost nothing yet" });
        // This line and the next lie on the same spot, y -108, so they would cover each other if
        // both were seen.
        var costs = Line("Missed day", -108, 10, missed, cost, free);
        var losses = Line("Missed days", -108, 10, Word.Of(new(Looks.WallCaption) { Text = "Lost for missed days" }), TierParts.Cost(Area.Center(130, 60), 52, out var loss));
        display = new()
        {
            theme = Tiers.Theme, currentLevelNameText = name, bonusPanelDisplay = bonusPanel, consumptionPanelDisplay = consumption, badgeLoader = badges,
            costLine = costs, lossLine = losses, lossPanelDisplay = loss,
        };
        var (paper, flash) = (Confetti.Burst(40, (700, 1700)), Light(760, Color.White));
        // The flash must start unseen, as TierUp fades it from its present alpha to 1 and back to
        // 0.
        flash.Alpha = 0;
        // Joined actions run in order: the new tier is shown first, then the confetti flies, both
        // at the peak of the flash.
        rise = change => TierUp.Of(mascot, flash, change + paper.Play);
        return new("Tier")
        {
            Area = Area.Center(1000, Height),
            Components = [display, new FreeOfCost { Number = consumption.consumptionText, Costs = [missed, cost], Free = free }],
            Children =
            [
                Light(640, Color.White.WithAlpha(0.35f)),
                mascot,
                flash,
                Line("Name", 100, 16, Word.Of(name), badge),
                bonus,
                costs, losses,
                new("Paper") { Area = Area.At(Align.Left, Align.Center, 1, 1, 190), Components = [paper] },
            ],
        };
    }

    /// <summary>
    /// Centred at x 190 like the mascot, so glow and flash stay behind and over it; move them
    /// together.
    /// </summary>
    static SceneObject Light(float size, Color color) => new("Light")
    {
        Area = Area.At(Align.Left, Align.Center, size, size, 190, 10),
        Components = [new Image { Sprite = Game.Bits.Glow, Color = color, TakesPointer = false }],
    };

    static SceneObject Line(string name, float y, float spacing, params SceneObject[] parts) => new(name)
    {
        Area = Area.At(Align.Left, Align.Left, Room, 100, Left, y),
        Components = [new Row { Spacing = spacing, Align = Align.Left }],
        Children = parts,
    };

    /// <summary>Where the mascot stands.</summary>
    public static SceneObject Mascot() => new("Mascot") { Area = Area.At(Align.BottomLeft, Align.Bottom, 404, 440, 190, 4), LocalScale = new(0.8f) };
}
