namespace Features.Tests;

public class TemplateTests
{
    sealed class Badge : Component;

    [Fact]
    public void ATemplateIsCopiedByItsNameInALaterFrame()
    {
        using var app = new Headless();
        Assets.Register("Badge", new Template(() => new("Badge") { Components = [new Badge()], LocalPosition = new(1, 0) }));
        Assets.Register("Bare", new Template(() => new("Bare")));
        ComponentReference<Badge> badge = new("Badge"), bare = new("Bare");
        var parent = Scenes.Active.Add(new("Parent") { LocalPosition = new(5, 0) });

        var (below, world, placed) = (AssetBundleHelper.InstantiateAsync(badge, parent), AssetBundleHelper.InstantiateAsync(badge, parent, true), AssetBundleHelper.InstantiateAsync(badge, new(9, 9), 90, parent));
        Assert.Empty(parent.Children);
        Assert.Equal(new(3, 4), AssetBundleHelper.Instantiate(badge, new(3, 4), 0, parent).Object.Position);

        Assert.Equal(new(6, 0), app.End(below).Object.Position);
        Assert.Equal(new(1, 0), app.End(world).Object.Position);
        var there = app.End(placed).Object;
        Assert.Equal((new Vector2(9, 9), 90), (there.Position, there.Angle));
        Assert.Equal("Could not find component Features.Tests.TemplateTests+Badge in Bare", app.Failure<InvalidOperationException>(AssetBundleHelper.InstantiateAsync(bare)).Message);
        Assert.Null(Scenes.FindByName("Bare"));
        app.Failure<InvalidOperationException>(AssetBundleHelper.InstantiateAsync(new ComponentReference<Badge>("Nothing")));
        var late = AssetBundleHelper.InstantiateAsync(badge, parent);
        parent.DestroyNow();
        app.Failure<OperationCanceledException>(late);
    }

    [Fact]
    public void TheAssetsOfTheFirstScreensAreGotReadyOnce()
    {
        using var app = new Headless();
        AssetBundles.Add("boot", "sound/apple.wav", "art/apple/apple.png");
        AssetBundleBootstrapper.InitializeFireAndForget();
        AssetBundleBootstrapper.InitializeFireAndForget();
        app.Until(() => AssetBundles.Missing("boot") == 0);
        Assert.Equal(["already initialized or initializing asset bundles"], app.Said(LogLevel.Error));
    }

    [Fact]
    public void OverlaysCoverTheScreenUntilTheyAreDisposed()
    {
        using var app = new Headless();
        Scenes.Add(new("next", () => []));
        var cover = new Template(() => new("Cover") { Active = false });
        app.Load("next");
        Assets.Register("Blocking Overlay", new BlockingOverlay { loadingOverlay = cover, blurOverlay = new(() => throw new NotSupportedException()) });
        using (var loading = new LoadingOverlay_SO { loadingPrefab = cover }.Create())
        {
            Assert.True(Scenes.FindByName("Cover")!.ActiveInScene);
            loading.Dispose();
            app.Step();
            Assert.Null(Scenes.FindByName("Cover"));
        }

        var (here, everywhere) = (BlockingOverlay.CreateBlockingOverlay(persistent: false), BlockingOverlay.CreateBlockingOverlay(persistent: true));
        app.Load("next");
        Assert.Equal((true, true), (here.IsDestroyed, everywhere.ActiveInScene));
    }
}
