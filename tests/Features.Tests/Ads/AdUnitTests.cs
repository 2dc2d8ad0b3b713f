/*
 * Checks the three ad unit names as a value: when they count as empty or as all switched off, and
 * how they are read from a reply, saved, loaded and compared.
 */
namespace Features.Tests;

public class AdUnitTests
{
    /// <summary>
    /// A blank interstitial or a null banner makes the whole empty even if the others are set, but
    /// a blank rewarded unit doesn't. "NA" counts in capitals only.
    /// </summary>
    [Theory]
    [InlineData("r", " ", "b", true, false)]
    [InlineData(" ", "i", "b", false, false)]
    [InlineData("r", "i", null, true, false)]
    [InlineData("NA", "NA", "NA", false, true)]
    [InlineData("NA", null, null, true, false)]
    [InlineData("na", "NA", "NA", false, false)]
    public void AdUnitsTellWhetherThereAreAny(string? rewarded, string? interstitial, string? banner, bool isEmpty, bool areAllNa)
    {
        var units = new AdUnitConfig { Rewarded = rewarded, Interstitial = interstitial, Banner = banner };
        Assert.Equal((isEmpty, areAllNa), (units.IsEmpty, units.AreAllNA));
        Assert.Equal($"{rewarded},{interstitial},{banner}", units.ToShortString());
    }

    [Fact]
    public void AdUnitsAreReadAndKept()
    {
        using var app = new Headless();
        Assert.Equal(AdUnitConfig.Empty, AdUnitConfig.Load());
        var units = AdUnitConfig.From(new Dictionary<string, object?> { ["rewarded"] = "r", ["interstitial"] = "NA" });

        units.Save();

        Assert.Null(units.Banner);
        Assert.Equal(new AdUnitConfig { Rewarded = "r", Interstitial = "NA", Banner = "" }, AdUnitConfig.Load());
        // The banner was null when saved and comes back as an empty string, so the two are not
        // equal.
        Assert.NotEqual(units, AdUnitConfig.Load());
        Assert.Equal(units, units.Clone());
        Assert.Throws<InvalidCastException>(() => AdUnitConfig.From(new Dictionary<string, object?> { ["rewarded"] = 5 }));
    }
}
