using Pelmora.Platform;

namespace Pelmora.Ads;

/// <summary>All ads that the player sees: each for something to do in this game.</summary>
static class HouseAds
{
    static readonly Poster[] all =
    [
        new("boss", "A boss awaits", "Every fifth stage brings one.", "art/boss/pizza.png", Looks.Danger),
        new("knife", "A new knife?", "Apples buy one in the shop.", "art/knife/05-gold.png", Looks.Accent) { Tilt = -38, Size = 980 },
        new("gift", "A gift every 8 hours", "It waits on the dashboard, full of apples.", "art/scene/gift.png", Color.Parse("#5FF0B0")),
        new("coin", "Fill the bar", "A full bar earns points while party power lasts.", "art/icon/coin.png", Color.Parse("#8E7BFF")) { Size = 680 },
    ];

    public static void Register() => HouseAd.Register([.. all.Select(static poster => new HouseAd(poster.Id, Draw(poster), [poster.Picture, .. Poster.Pictures]))]);

    static Func<AdFormat, SceneObject> Draw(Poster poster) => format => format switch
    {
        AdFormat.Banner => Strip.Build(poster),
        AdFormat.Rewarded => PosterScreen.Build(poster, seconds: 5, isRewarded: true),
        _ => PosterScreen.Build(poster, seconds: 2, isRewarded: false),
    };
}
