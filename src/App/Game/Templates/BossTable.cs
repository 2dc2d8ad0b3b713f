namespace Pelmora.Game;

/// <summary>The bosses. Chance decides who comes when, so how hard they are is up to the stage; their characters lie in the drawings of their faces.</summary>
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
        new(() => Build(row.Name, row.Food, place))))];

    /// <summary>The boss who is made of a food.</summary>
    public static string NameOf(string food) => Array.Find(rows, row => row.Food == food).Name;

    public static string Art(string food) => $"art/boss/{food}.png";

    static SceneObject Build(string name, string food, int place)
    {
        var art = Art(food);
        var boss = TargetTable.Build(name, art, place, Apples, FoodTable.Burst(food, () => BossFace.Look(art, BossFace.Feeling.Hurt)));
        boss.Add(new BossEntrance());
        boss.Add(new BossFace(art));
        boss.Add(new BossEnd());
        return boss;
    }
}
