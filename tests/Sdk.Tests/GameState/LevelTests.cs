using System.Globalization;
using TovraSDK.Constants;

namespace Sdk.Tests;

public class LevelTests
{
    [Theory]
    [InlineData(-3, 1)]
    [InlineData(1, 1)]
    [InlineData(50, 50)]
    [InlineData(51, 11)]
    [InlineData(90, 50)]
    [InlineData(91, 11)]
    public void AfterTheLastLevelThoseFromTheOffsetOnRepeat(int shown, int real)
    {
        using var app = WithLevels();
        Assert.Equal(real, DisplayLevelManager.ConvertDisplayToRealLevel(shown));
    }

    [Fact]
    public void TheShownLevelTakesInWhatOldVersionsCountedApart()
    {
        using var app = WithLevels();
        Preferences.SetInt("OpenLevel", 5);
        Preferences.SetInt("GameReplayCount", 2);

        Assert.Equal((85, 45), (DisplayLevelManager.currentLevel, DisplayLevelManager.realLevel));
        Assert.Equal(0, Preferences.GetInt("GameReplayCount", -1));
        Assert.Contains("DisplayedLevel = 85", CrashReportCustomKeys.GetCurrentlySetKeys());
        DisplayLevelManager.currentLevel = 0;
        Assert.Equal((1, 0), (DisplayLevelManager.currentLevel, Preferences.GetInt("OpenLevel")));
    }

    [Fact]
    public void PointsAreWrittenForPeople()
    {
        using var culture = new Culture("en-US");
        (int, string)[] whole = [(0, "0"), (999, "999"), (1000, "1 000"), (1234567, "1 234 567"), (-1234, "-1 234")];
        foreach (var (points, text) in whole) Assert.Equal(text, Formatting.FormatTovraPoints(points));
        (long, string)[] brief =
        [
            (-5_000_000, "-5,000,000"), (0, "0"), (9_999, "9,999"), (10_000, "10k"), (12_345, "12.35k"), (99_999, "100k"), (123_456, "123.5k"),
            (999_999, "1000k"), (1_500_000, "1.5M"), (250_000_000, "250M"), (9_876_543_210, "9.88B"), (98_765_432_100, "98.8B"),
            (1_234_000_000_000, "1.23T"), (long.MaxValue, "9223372T"),
        ];
        foreach (var (points, text) in brief) Assert.Equal(text, Formatting.TruncateWithSuffix(points));
    }

    [Theory]
    [InlineData(0.5, 1, 2)]
    [InlineData(0.3, 3, 10)]
    [InlineData(0.33, 33, 100)]
    [InlineData(0, 0, 2)]
    [InlineData(1, 1, 1)]
    [InlineData(2.5, 5, 2)]
    [InlineData(double.NaN, 1, 1)]
    public void ARatioBecomesTheFirstFractionCloseToIt(double ratio, int numerator, int denominator)
    {
        var fraction = Fraction.Parse(ratio);
        Assert.Equal((numerator, denominator), (fraction.Numerator, fraction.Denominator));
    }

    [Theory]
    [InlineData(false, "NumWins", 0, 0, true)]
    [InlineData(false, "NumWins", 3, 0, false)]
    [InlineData(false, "NumWins", 0, 1, false)]
    [InlineData(true, "OpenLevel", 1, 0, true)]
    [InlineData(true, "OpenLevel", 5, 0, false)]
    public void TheFirstStartIsOneWithoutProgress(bool hasLevels, string progress, int value, int marker, bool isFirst)
    {
        using var app = new Headless();
        GameConfig.InitData();
        GameConfig.HasLevels = hasLevels;
        Preferences.SetInt(progress, value);
        Preferences.SetInt("__first_run", marker);

        Prefs.SetFirstRunValue();

        Assert.Equal((isFirst, 1), (Prefs.IsFirstRun, Preferences.GetInt("__first_run")));
        Assert.Contains($"FirstRun = {isFirst}", CrashReportCustomKeys.GetCurrentlySetKeys());
    }

    static Headless WithLevels()
    {
        var app = new Headless();
        GameConfig.InitData();
        (GameConfig.HasLevels, GameConfig.NumLevels, GameConfig.LevelOffset) = (true, 50, 11);
        return app;
    }

    sealed class Culture : IDisposable
    {
        readonly CultureInfo before = CultureInfo.CurrentCulture;

        public Culture(string name) => CultureInfo.CurrentCulture = new(name);

        public void Dispose() => CultureInfo.CurrentCulture = before;
    }
}
