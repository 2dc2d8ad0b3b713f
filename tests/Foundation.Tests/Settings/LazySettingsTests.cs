namespace Foundation.Tests;

public class LazySettingsTests
{
    [ResourceLocation("Settings/Present")]
    sealed class Present : LazySettingsAssetSingleton<Present>;

    [ResourceLocation("Settings/Missing")]
    sealed class Missing : LazySettingsAssetSingleton<Missing>;

    sealed class Nowhere : LazySettingsAssetSingleton<Nowhere>;

    [Fact]
    public void The_one_asset_is_found_where_its_type_says()
    {
        using var app = new Headless();
        var asset = new Present();
        Assets.Register("Settings/Present", asset);
        Assert.Same(asset, Present.Retrieve());
        Setup.Elsewhere(() => Assert.Throws<InvalidOperationException>(Present.Retrieve));
        Assert.Empty(app.Lines);
        for (var i = 0; i < 2; i++) Assert.True(Missing.Retrieve() is null && Nowhere.Retrieve() is null);
        static string Failed(string type, string path) => $"failed to load {type} from Resources at location '{path}' - this is likely due to a missing ResourceLocation attribute or the resource not existing in the Resources folder.";
        Assert.Equal(
            [
                Failed("Missing", "Settings/Missing"), "invalid resource attribute on Nowhere", Failed("Nowhere", ""),
                Failed("Missing", "Settings/Missing"), Failed("Nowhere", ""),
            ], app.Said(LogLevel.Error));
    }
}
