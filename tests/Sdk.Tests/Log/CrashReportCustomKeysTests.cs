using static TovraSDK.CrashReportCustomKeys;
using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace Sdk.Tests;

public sealed class CrashReportCustomKeysTests : IDisposable
{
    readonly Headless app = new();

    public void Dispose() => app.Dispose();

    static string? Value(Key key) => GetCurrentlySetKeys().Split('\n').FirstOrDefault(line => line.StartsWith($"{key} = "))?[$"{key} = ".Length..];

    [Theory]
    [InlineData(Key.LoadedScenes, 2000, "a", 1008, true)]
    [InlineData(Key.Region, 1024, "a", 1016, true)]
    [InlineData(Key.Timezone, 1000, "a", 1000, false)]
    [InlineData(Key.Culture, 600, "é", 504, true)]
    public void AValueIsCutToWhatAReportCanHold(Key key, int length, string letter, int expected, bool cut)
    {
        Set(key, string.Concat(Enumerable.Repeat(letter, length)));
        Assert.Equal((expected, cut), (Value(key)!.Length, Value(key)!.EndsWith("...")));
    }

    [Fact]
    public void AValueForAWhileGivesWayToTheOneBefore()
    {
        Initialize();
        Push(Key.SharedSignInState, "outer");
        Push(Key.SharedSignInState, "inner");
        Assert.Contains("SharedSignInState [2]:\n\tinner\n\touter\n", GetCurrentlySetKeys());
        Pop(Key.SharedSignInState);
        Assert.Equal("outer", Value(Key.SharedSignInState));
        Pop(Key.SharedSignInState);
        Pop(Key.SharedSignInState);
        Assert.Equal("<empty>", Value(Key.SharedSignInState));
        Push(Key.SharedSignInState, "a");
        Set(Key.SharedSignInState, "b");
        Pop(Key.SharedSignInState);
        Assert.Equal("<empty>", Value(Key.SharedSignInState));
    }

    [Fact]
    public void FunctionsOnTheirWayAreCounted()
    {
        foreach (var name in (string[])["b", "a", "b", ""]) AddInFlightCloudFunction(name);
        Assert.Equal("a:1, b:2", Value(Key.InFlightFunctions));
        foreach (var name in (string[])["b", "never", "b", "a"]) RemoveInFlightCloudFunction(name);
        Assert.Equal("", Value(Key.InFlightFunctions));
    }

    [Fact]
    public void ScenesAndFocusAreFollowed()
    {
        Scenes.Add(new("game", () => []));
        Scenes.Add(new("dashboard", () => []));
        Initialize();
        Assert.Equal("null", Value(Key.ActiveScene));
        app.Load("game");
        Scenes.Load("dashboard", SceneMode.Added);
        app.Step(3);
        Assert.Equal(("game", "dashboard,game"), (Value(Key.ActiveScene), Value(Key.LoadedScenes)));
    }
}
