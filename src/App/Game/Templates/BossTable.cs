namespace Pelmora.Game;

/// <summary>The bosses. Chance decides who comes when, so how hard they are is up to the stage.</summary>
static class BossTable
{
    const float Apples = 1;

    static readonly (string Name, string Food)[] rows =
    [
        ("Grim Melon", "watermelon"),
        ("Count Orange", "orange"),
        ("Sour Lemon", "lemon"),
        ("Hairy Kiwi", "kiwi"),
        ("Pizza Baron", "pizza"),
        ("Sir Doughnut", "doughnut"),
        ("Tough Cookie", "cookie"),
        ("Big Cheese", "cheese"),
        ("Captain Pancake", "pancake"),
        ("Mad Tomato", "tomato"),
    ];

    /// <summary>All bosses, in a new list for whoever asks, who may shuffle it.</summary>
    public static Bosses[] All => [.. rows.Select((row, place) => new Bosses(row.Name,
        new(() => TargetTable.Build(row.Name, Art(row.Food), place, Apples, FoodTable.Burst(row.Food)))))];

    static string Art(string food) => $"art/boss/{food}.png";
}
