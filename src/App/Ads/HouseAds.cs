using Pelmora.Game;

namespace Pelmora.Ads;

/// <summary>
/// All ads that the player sees: each for something in this game, most with something worth knowing about it. A new one takes a line: a picture, a
/// title, one sentence.
/// </summary>
static class HouseAds
{
    static readonly Poster[] all =
    [
        Boss("pizza", "In 2001 a pizza was delivered to the International Space Station."),
        Boss("kiwi", "Kiwis come from China. New Zealand gave them their name."),
        Boss("doughnut", "The hole lets the middle of a doughnut cook as fast as its rim."),
        new("knife", "A new knife?", "Apples buy one in the shop.", "art/knife/05-gold.png", Looks.Accent) { Tilt = -38, Size = 980 },
        Boss("orange", "The color is named after the fruit, not the fruit after the color."),
        Boss("cheese", "It takes about ten pounds of milk to make a pound of hard cheese."),
        Boss("watermelon", "More than nine tenths of a watermelon is water."),
        new("gift", "A gift every 8 hours", "It waits on the dashboard, full of apples.", "art/scene/gift.png", Color.Parse("#5FF0B0")),
        Boss("cookie", "The word \"cookie\" comes from the Dutch for \"little cake\"."),
        Boss("tomato", "Tomatoes came to Europe from the Americas, about 500 years ago."),
        Boss("pancake", "The ancient Greeks had pancakes with honey for breakfast."),
        new("coin", "Fill the bar", "A full bar earns points while party power lasts.", "art/icon/coin.png", Color.Parse("#8E7BFF")) { Size = 680 },
        Boss("lemon", "A lemon tree can blossom and bear ripe fruit at the same time."),
    ];

    public static void Register() => HouseAd.Register([.. all.Select(static poster => new HouseAd(poster.Id, Draw(poster), [poster.Picture, .. Poster.Pictures]))]);

    static Func<AdFormat, SceneObject> Draw(Poster poster) => format => format == AdFormat.Banner ? Strip.Build(poster) : PosterScreen.Build(poster);

    static Poster Boss(string food, string fact) => new(food, $"Meet {BossTable.NameOf(food)}", fact, BossTable.Art(food), FoodTable.ColorOf(food));
}
