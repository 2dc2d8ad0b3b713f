using TovraSDK.Constants;

namespace Sdk.Tests;

public class ConfigurationTests
{
    [Fact]
    public void TheAppFindsItsRow()
    {
        using var app = new Headless();
        HostedApp.Connect(new("http://127.0.0.1:5080"), "");

        Assert.Equal(("Pelmora", "Tovra", "Android", "_PELMORA", false), (GameConfig.GameName, GameConfig.Publisher, GameConfig.GamePlatform, GameConfig.GameIDString, GameConfig.HasLevels));
        Assert.Equal((100, 30, 12, 5), (GameConfig.NumLevels, GameConfig.LevelOffset, GameConfig.MinRatingLevel, GameConfig.MinRatingWins));
        Assert.Equal("http://127.0.0.1:5080/privacy?utm_source=Games_Android&utm_medium=pelmora", GameConfig.TermsURL);
        Assert.Equal(GameConfig.TermsURL, GameConfig.DashboardTermsURL);
        Assert.Equal("http://127.0.0.1:5080/store/apps/details?id=com.tovra.pelmora", GameConfig.RateURL);
        Assert.Empty(app.Said(LogLevel.Error));
    }

    [Fact]
    public void AnAppWithoutARowHasNoTexts()
    {
        using var app = new Headless();
        Assets.Register("TovraSDK_apps", new AppFamily([new() { BundleId = "COM.tovra.pelmora", GameName = "Other", NumLevels = 7 }], "", "", "", new(""), new("")));

        Assert.Equal(("", "", 100, 30), (GameConfig.GameName, GameConfig.TermsURL, GameConfig.NumLevels, GameConfig.LevelOffset));
        Assert.Single(app.Said(LogLevel.Error), "GameConfig: Missing bundle ID!");
    }

    [Fact]
    public void TheFamilyIsKnown()
    {
        using var app = new Headless();

        Assert.Equal(["com.tovra.pelmora", "com.tovra.tavilo"], GameUnique.APP_BUNDLE_ID.ALL_BUNDLE_IDS);
        Assert.Equal(["Pelmora", "Tavilo"], GameUnique.GAME_NAME.ValidNames);
        Assert.Equal(["go.pelmora.example"], GameUnique.DEEP_LINK_DOMAINS.PerApp["com.tovra.pelmora"]);
        Assert.True(GameUnique.APP_BUNDLE_ID.IsSelf("Com.Tovra.PELMORA"));
        Assert.False(GameUnique.APP_BUNDLE_ID.IsSelf(null));
        Assert.Equal(("Google", "password"), (Providers.IdToName("google.com"), Providers.IdToName("password")));
    }
}
