/// <summary>Ads without a picture, in place of those that the app draws.</summary>
static class BareAds
{
    /// <summary>Makes two ads, "one" and "two", known to a run that was just started.</summary>
    public static void Register() => HouseAd.Register(Of("one"), Of("two"));

    /// <summary>Closes the ad that covers the screen, as the player can at any time.</summary>
    public static void Close() => Scenes.Find<AdScreen>()!.Close();

    static HouseAd Of(string name) => new(name, format => format == AdFormat.Banner ? Banner(name) : new(name)
    {
        Components = [new Canvas(), new AdScreen()],
    });

    static SceneObject Banner(string name)
    {
        var ground = new Image();
        return new(name) { Components = [new Canvas(), new AdBanner { Ground = ground }], Children = [new("Ground") { Area = Area.Fill(0, 1700, 0, 0), Components = [ground] }] };
    }
}
