namespace Sdk.Tests;

public class ServiceTests
{
    interface IGreeter;

    class Bell : Singleton<Bell, DefaultFactory<Bell>>, IGreeter
    {
        public string Authored = "";
    }

    [LinkedSingleton(typeof(Bell))]
    class Echo : Singleton<Echo, DefaultFactory<Echo>>, IGreeter;

    class Stay : Singleton<Stay, DefaultFactory<Stay>>
    {
        protected override bool AllowCreationOnDemand => false;
    }

    class Lost : Singleton<Lost, Lost.Factory>
    {
        public sealed class Factory : FromResourcesFolderFactory<Lost>
        {
            protected override string ResourcePath => "Nowhere";
        }
    }

    class Guide : SingleInstance<Guide>;

    sealed class Asks : Component
    {
        public Bell? Got;

        protected override void Created() => Got = Bell.Instance;
    }

    [Fact]
    public void AServiceIsMadeOnDemandUnderTheRootWithThoseLinkedToIt()
    {
        using var app = new Headless();
        Scenes.Add(new("empty", () => []));
        app.Load("empty");
        Assert.False(Bell.IsCreated);

        var bell = Bell.Instance;

        Assert.True(Echo.IsCreated);
        Assert.Equal("RootSingleton", bell.Object.Parent!.Name);
        Assert.Equal("Sdk.Tests.ServiceTests+Bell (Singleton)", bell.Object.Name);
        Assert.True(bell.Object.IsPersistentAcrossScenes());
        Assert.Same(bell, Bell.Instance);
    }

    [Fact]
    public void ServicesAreFoundByWhatTheyCanDo()
    {
        using var app = new Headless();
        Assert.False(RootSingleton.HasService<IGreeter>());
        var bell = Bell.Instance;

        Assert.True(RootSingleton.LocateService<IGreeter>(out var greeter));
        Assert.Same(bell, greeter);
        Assert.Contains("multiple services satisfy the same constraint 'T'", app.Said(LogLevel.Error));
        RootSingleton.RegisterService<IGreeter>(bell);
        RootSingleton.RegisterService<IGreeter>(bell);
        RootSingleton.UnregisterService<IGreeter>(bell);
        RootSingleton.UnregisterService<IGreeter>(bell);
        Assert.Contains("tried to unregister IGreeter, but it wasn't found in registered services", app.Said(LogLevel.Error));
    }

    [Fact]
    public void AServicePlacedInASceneStaysTheOneEvenIfAskedForBeforeItsTurn()
    {
        using var app = new Headless();
        Scenes.Add(new("first", () => [new("Asks") { Components = [new Asks()] }, new("Bell") { Components = [new Bell { Authored = "yes" }] }]));
        Scenes.Add(new("second", () => [new("Bell") { Components = [new Bell { Authored = "no" }] }]));

        app.Load("first");
        var asked = Scenes.Find<Asks>()!.Got;
        app.Load("second");
        app.Step();

        Assert.Same(asked, Bell.Instance);
        Assert.Equal("yes", Bell.Instance.Authored);
        Assert.Single(Scenes.FindAll<Bell>());
    }

    [Fact]
    public void ADestroyedServiceIsGoneForGood()
    {
        using var app = new Headless();
        Bell.Instance.Object.DestroyNow();

        Assert.True(Bell.IsShuttingDown);
        Assert.Contains(app.Said(LogLevel.Error), line => line.Contains("was destroyed while playing"));
        Assert.Throws<TaskCanceledException>(() => Bell.Instance);
    }

    [Fact]
    public void TroublesOfCreationAreTold()
    {
        using var app = new Headless();

        Assert.ThrowsAny<Exception>(() => Lost.Instance);
        Assert.False(Lost.IsCreated);
        Assert.True(Stay.Instance.WasInitialized);
        Assert.Contains("[Singleton] Failed to load singleton of type Lost from resources at Nowhere", app.Said(LogLevel.Error));
        Assert.Contains(app.Said(LogLevel.Error), line => line.StartsWith("Stay was created on demand"));
    }

    [Fact]
    public void ASceneLocalInstanceEndsWithItsScene()
    {
        using var app = new Headless();
        Scenes.Add(new("with", () => [new("Guide") { Components = [new Guide()] }]));
        Scenes.Add(new("without", () => []));

        app.Load("with");
        Assert.NotNull(Guide.Instance);
        app.Load("without");
        Assert.Null(Guide.Instance);
    }

    [Fact]
    public void TheContainerLeavesItsExceptionsInTheirScene()
    {
        using var app = new Headless();
        SceneObject stays = new("Stays"), goes = new("Goes");
        var sdk = new GameSdk { exceptions = [stays, null] };
        var scene = Scenes.Active;
        scene.Add(new("Sdk") { Components = [sdk], Children = [stays, goes] });

        Assert.Null(stays.Parent);
        Assert.True(sdk.IsOwner(goes.Add(new Asks())));
        Assert.False(sdk.IsOwner(stays.Add(new Asks())));
    }
}
