using System.Security.Cryptography;

public sealed class PromotionTests : Home
{
    [Fact]
    public async Task Each_promoted_game_has_a_picture_a_clip_and_a_page_that_can_be_fetched()
    {
        await SignInGuestAsync();
        var reply = await CallAsync("xPromote_V2");
        var banners = Assert.IsType<Dictionary<string, object?>>(reply["banners"]);
        List<object?> pictures = [banners["top"], .. (List<object?>)banners["small"]!], clips = (List<object?>)reply["videos"]!;
        Assert.Equal((3, 3), (pictures.Count, clips.Count));
        foreach (var entry in pictures) await CheckAsync(entry, "url", "image/png");
        foreach (var entry in clips) await CheckAsync(entry, "url", "application/json");
        await CheckAsync(await CallAsync("getPolaroid_V3", new() { ["placement"] = "dashboard" }), "videourl", "application/json");
    }

    [Fact]
    public async Task The_card_stays_away_while_nothing_can_be_earned()
    {
        await SignInGuestAsync();
        for (var level = 0; level < Content.PartyPower; level++) await CallAsync("tovrasdk-levelComplete");
        Assert.Empty(await CallAsync("getPolaroid_V3"));
    }

    /// <summary>The app keeps a file for good under the name that its address has.</summary>
    async Task CheckAsync(object? entry, string key, string type)
    {
        var texts = Assert.IsType<Dictionary<string, object?>>(entry).ToDictionary(pair => pair.Key, pair => Assert.IsType<string>(pair.Value));
        Assert.StartsWith("com.tovra.", texts["bundleid"]);

        using var http = new HttpClient();
        using var file = await http.GetAsync(texts[key], TestContext.Current.CancellationToken);
        var content = await file.Content.ReadAsByteArrayAsync(TestContext.Current.CancellationToken);
        Assert.Equal(type, file.Content.Headers.ContentType?.MediaType);
        Assert.Equal(Convert.ToHexStringLower(SHA256.HashData(content)), Path.GetFileNameWithoutExtension(texts[key]));
        Assert.Contains("Coming soon", await http.GetStringAsync(texts["landingurl"], TestContext.Current.CancellationToken));
    }
}
