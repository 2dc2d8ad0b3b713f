namespace Pelmora.Streaks;

/// <summary>Explains how the streak works: tokens, tiers, missed days and streak points.</summary>
static class StreakInfo
{
    const float Row = 96;

    static readonly Template<TierInfoDisplay> tier = new(() =>
    {
        var name = new Label(Looks.Strong) { Align = Align.Left };
        var badge = TierParts.Badge(Area.At(Align.Left, Align.Center, 84, 84, 50), out var loader);
        var bonus = TierParts.Bonus(Area.At(Align.Right, Align.Right, 350, 60, -4), out var panel);
        return new("Tier")
        {
            Area = Popup.Line(Row),
            Components = [new TierInfoDisplay { theme = Tiers.Theme, badgeLoader = loader, tierTitleText = name, bonusPanelDisplay = panel }],
            Children = [badge, new("Name") { Area = Area.Fill(112, 0, 360, 0), Components = [name] }, bonus],
        };
    });

    public static readonly Template<StreakInfoWindow> Template = new(() =>
    {
        StreakInfoWindow info = null!;
        Label missed = new(Looks.Body) { Size = 34 }, interval = new(Looks.Body) { Size = 34 };
        var cost = TierParts.Cost(Area.At(Align.Left, Align.Left, 110, 60, 8), 46, out var consumption);
        var tiers = new SceneObject("Tiers") { Area = Popup.Line(100), Components = [new Column { StretchesWidth = true }, new FitToContent()] };
        var window = Popup.Over("How it works",
            Looks.Title.Label("How it works", Popup.Line(80)),
            Point(Icon("art/streak/token.png"), new(Looks.Body) { Size = 34, Text = "Quests bring tokens. The more you have, the higher your tier and bonus." }),
            tiers,
            Missed(cost, consumption.consumptionText, missed),
            Point(Icon(StreakCoin.Picture), interval),
            Looks.GoButton.Button("Got it", Popup.Line(124), () => info.DestroySelf()).OnEscape());
        window.Active = true;
        info = new()
        {
            theme = Tiers.Theme, tierListContainer = tiers, missedDayText = missed, collectIntervalHeaderText = interval, consumptionPanelDisplay = consumption, tierInfoDisplayTemplate = tier,
        };
        return new("Streak info") { Layer = Layers.Overlay, Area = Area.Fill(), Components = [new Canvas { Order = Layers.RevealOrder }, info], Children = [window] };
    });

    /// <summary>What a missed day costs; while that is nothing, the sign of the quest that keeps the streak stands there.</summary>
    static SceneObject Missed(SceneObject cost, Label number, Label text)
    {
        var (point, calendar) = (Point(cost, text), Icon("art/streak/keep.png"));
        point.Add(calendar);
        point.Add(new FreeOfCost { Number = number, Costs = [cost], Free = calendar });
        return point;
    }

    static SceneObject Point(SceneObject sign, Label text)
    {
        (text.Wraps, text.Align) = (true, Align.Left);
        return new("Point") { Area = Popup.Line(130), Children = [sign, new("Text") { Area = Area.Fill(130, 0, 0, 0), Components = [text] }] };
    }

    static SceneObject Icon(string picture) => Icons.Picture("Sign", picture, Area.At(Align.Left, Align.Center, 88, 88, 52));
}
