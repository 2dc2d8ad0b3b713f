namespace Pelmora.Streaks;

/// <summary>The player's tier: the mascot, and beside it what the tier is called, what it brings and what a missed day costs.</summary>
static class TierCard
{
    const float Height = 370, Left = 400, Room = 560;

    public static SceneObject Build(SceneObject mascot, Label tokens, out CurrentTierDisplay display)
    {
        var name = new Label(Looks.Title) { Size = 76 };
        var badge = TierParts.Badge(Area.Center(120, 120), out var badges);
        var bonus = TierParts.Bonus(Area.At(Align.Left, Align.Left, 420, 74, Left, -12), out var bonusPanel);
        var cost = TierParts.Cost(Area.Center(130, 60), 52, out var consumption);
        SceneObject missed = Word.Of(new(Looks.Caption) { Text = "A missed day costs" }), free = Word.Of(new(Looks.Caption) { Text = "Missed days cost nothing yet" });
        display = new() { theme = Tiers.Theme, currentLevelNameText = name, bonusPanelDisplay = bonusPanel, consumptionPanelDisplay = consumption, badgeLoader = badges };
        var paper = Confetti.Burst(40, (700, 1700));
        return new("Tier")
        {
            Area = Area.Center(1000, Height),
            Components = [display, new FreeOfCost { Number = consumption.consumptionText, Costs = [missed, cost], Free = free }, new TierUp { Name = name, Tokens = tokens, Mascot = mascot, Paper = paper }],
            Children =
            [
                new("Light") { Area = Area.At(Align.Left, Align.Center, 640, 640, 190, 10), Components = [new Image { Sprite = Assets.Sprite("art/bits/glow.png"), Color = Looks.Edge.WithAlpha(0.75f), TakesPointer = false }] },
                mascot,
                Line("Name", 100, 16, Word.Of(name), badge),
                bonus,
                Line("Missed day", -108, 10, missed, cost, free),
                new("Paper") { Area = Area.At(Align.Left, Align.Center, 1, 1, 190), Components = [paper] },
            ],
        };
    }

    static SceneObject Line(string name, float y, float spacing, params SceneObject[] parts) => new(name)
    {
        Area = Area.At(Align.Left, Align.Left, Room, 100, Left, y),
        Components = [new Row { Spacing = spacing, Align = Align.Left }],
        Children = parts,
    };

    /// <summary>Where the mascot stands.</summary>
    public static SceneObject Mascot() => new("Mascot") { Area = Area.At(Align.BottomLeft, Align.Bottom, 404, 440, 190, 4), LocalScale = new(0.8f) };
}
