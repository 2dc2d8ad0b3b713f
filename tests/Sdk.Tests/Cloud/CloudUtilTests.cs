namespace Sdk.Tests;

public class CloudUtilTests
{
    [Fact]
    public void TheBackEndsOwnFailureIsFoundInItsWrappers()
    {
        CloudException failure = new(5, "No.");
        Exception several = new("outer", new AggregateException(new FormatException(), failure));
        foreach (var (error, found, inside) in new (Exception?, bool, bool)[]
        {
            (failure, true, false), (new("outer", failure), true, true), (several, true, true), (new AggregateException(new FormatException(), failure), false, false), (new(), false, false),
        })
        {
            Assert.Equal(found, CloudUtil.TryGetCloudException(error, out _));
            Assert.Equal(inside, CloudUtil.GetCloudException(error!) is not null);
        }
        Assert.False(CloudUtil.TryGetCloudException(null, out _));
        Assert.True(CloudUtil.WebErrorCodeToCloudErrorCode("auth/email-already-in-use", out var code) && code == AuthError.EmailInUse);
        Assert.False(CloudUtil.WebErrorCodeToCloudErrorCode("auth/new", out code) || code != AuthError.Failure);
    }

    [Fact]
    public void AWaitForTheNetworkEndsAfterOneVainTry()
    {
        using var gone = new FakeBackEnd();
        using var run = new CloudRun(other: gone).Ready();
        Assert.False(run.App.End(CloudUtil.WaitForNetworkAccessAsync("Test", default)));
        gone.Dispose();
        run.App.Until(() => !CheckNetworkHandler.Instance.IsConnected, frame: 1);
        Assert.True(run.App.End(CloudUtil.WaitForNetworkAccessAsync("Test", default)));
        Assert.Contains(run.App.Said(LogLevel.Info), line => line.Contains("Test:WaitForNetworkAccess: waited for"));
    }

    [Fact]
    public void ASceneThatIsThereEndsBeforeItIsLoadedAgain()
    {
        using var app = new Headless();
        Scenes.Add(new("main", () => []));
        Scenes.Add(new("loading", () => []));
        app.Load("main");
        SceneLoader loader = new() { SceneName = "loading", Mode = SceneMode.Added };
        loader.LoadSceneAsyncUnique(out var unloads);
        app.Until(() => Scenes.Get("loading") is not null);
        Assert.False(unloads);

        var first = Scenes.Get("loading");
        loader.LoadSceneAsyncUnique(out unloads);
        app.Until(() => Scenes.Get("loading") is { } now && now != first);
        Assert.True(unloads);
        Assert.Equal(["main", "loading"], Scenes.All.Select(scene => scene.Name));
    }
}
