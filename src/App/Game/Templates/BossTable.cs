using static Pelmora.Game.Rims;
using static Pelmora.Game.Turns;

namespace Pelmora.Game;

/// <summary>The bosses. Chance decides who comes when, so none is harder than the others.</summary>
static class BossTable
{
    const int Knives = 7;

    static readonly (string Name, string Food, RotationVariation[] Turn)[] rows =
    [
        ("Grim Melon", "watermelon", Turnabout),
        ("Count Orange", "orange", StopAndGo),
        ("Sour Lemon", "lemon", Sprint),
        ("Hairy Kiwi", "kiwi", Hitch),
        ("Pizza Baron", "pizza", Turnabout),
        ("Sir Doughnut", "doughnut", StopAndGo),
        ("Tough Cookie", "cookie", Sprint),
        ("Big Cheese", "cheese", Hitch),
        ("Captain Pancake", "pancake", Turnabout),
        ("Mad Tomato", "tomato", StopAndGo),
    ];

    static readonly LevelVariation[] rims = [.. new[] { TwoApples, TwoKnives }.Select(rim => rim with { applePosibility = 1 })];

    /// <summary>The files of all bosses' pictures.</summary>
    public static IEnumerable<string> Pictures => rows.Select(row => Art(row.Food));

    /// <summary>All bosses, in a new list for whoever asks, who may shuffle it.</summary>
    public static Bosses[] All => [.. rows.Select(row => new Bosses(row.Name,
        new(() => TargetTable.Build(row.Name, Art(row.Food), row.Turn, rims, Knives, FoodTable.Burst(row.Food)))))];

    static string Art(string food) => $"art/boss/{food}.png";
}
