namespace Features.Tests;

public class RelayTests
{
    [SkipScenario("COM.Tovra.Pelmora")]
    sealed class Skipped;

    [Fact]
    public void ScenesAreToldFirstOfAllAndThenByName()
    {
        using var app = new Headless();
        List<string> heard = [];
        var relay = new SceneEventTrampoline
        {
            sceneLoaded = Hear("loaded"), gameSceneLoaded = Hear("game loaded"), dashboardSceneLoaded = Hear("dashboard loaded"),
            gameSceneActive = Hear("game active"), sceneUnloaded = Hear("unloaded"), gameSceneUnloaded = new(() => throw new InvalidOperationException("no")),
        };
        foreach (var name in (string[])["game1", "Dashboard"]) Scenes.Add(new(name, () => []));
        Scenes.Active.Add(new("Relay") { Components = [relay] }).Keep();

        app.Load("game1");
        app.Load("Dashboard");
        relay.Active = false;
        app.Load("game1");

        Assert.Equal(["game active", "loaded", "game loaded", "unloaded", "loaded"], heard);

        Signal Hear(string what) => new(() => heard.Add(what));
    }

    [Theory]
    [InlineData(0, false, "+-")]
    [InlineData(2, true, "..-")]
    [InlineData(2, false, ".+-")]
    public void AnObjectTellsThatItComesAndGoes(int delay, bool cancels, string expected)
    {
        using var app = new Headless();
        var heard = "";
        var thing = new SceneObject("Thing") { Components = [new ComponentEvents { delayFrames = delay, cancelIfDisabled = cancels, onEnabled = new(() => heard += "+"), onDisabled = new(() => heard += "-") }] };

        Scenes.Active.Add(thing);
        app.Step();
        if (delay > 0) heard += ".";
        thing.Active = false;
        app.Step();
        if (cancels) heard += ".";
        app.Step(3);

        Assert.Equal(expected, heard);
    }

    [Fact]
    public void AnObjectTellsThatItsParticlesHaveEnded()
    {
        using var app = new Headless();
        var ended = 0;
        Scenes.Active.Add(new("Burst") { Components = [new ParticleSystem { Bursts = [3], Lifetime = 0.2f }, new ComponentEvents { onParticlesStopped = new(() => ended++) }] });
        app.Run(0.1);
        Assert.Equal(0, ended);
        app.Run(0.4);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void ParticlesAreCountedByWhatTheyHit()
    {
        using var app = new Headless();
        List<string> hits = [];
        BoxCollider wide = new() { Size = new(6, 1) }, narrow = new() { Size = new(2, 1) };
        var drops = new ParticleSystem { Shape = Shape.Box(8, 0), Direction = -90, Speed = 5, Lifetime = 5, Meets = [wide, narrow] };
        var listener = new ParticleKilledListener { onCollisionsCounted = new(hit => hits.Add($"{hit.Thing.Name} {hit.Count}")) };
        Scenes.Active.Add(new("Source") { Components = [drops, listener] });
        Scenes.Active.Add(new("Wide") { LocalPosition = new(-1, -2), Components = [wide] });
        Scenes.Active.Add(new("Narrow") { LocalPosition = new(3, -2), Components = [narrow] });
        app.Step();
        drops.Emit(4);
        app.Run(1);
        Assert.Equal(["Wide 3", "Narrow 1"], hits);
    }

    [Fact]
    public void ChannelsAndSequencesPlaySoundsUnlessThePlayerWantsNone()
    {
        using var app = new Headless();
        Scenes.Active.Add(new("Sounds") { Components = [new SoundEffects()] });
        var (channel, told, clip) = (new SoundEffectsChannel(), 0, SoundClip.FromSamples("click", 48000, [0f]));
        channel.OnEventRaised += _ => told++;

        channel.PlaySound(clip);
        channel.PlayLimitSound(clip);
        channel.PlayLimitSound(clip);
        new Timeline().At(0.1f, channel, clip).At(0.2f, null, clip).At(0.2f, channel, null).Play();
        app.Run(0.3);
        SoundEffects.Mute();
        channel.PlaySound(clip);
        channel.PlayLimitSound(clip);

        Assert.Equal((3, 0), (app.Lines.Count(line => line.Text == "SoundEffects: Playing click"), told));
    }

    [Fact]
    public void AScenarioIsLeftOutInTheNamedAppsOnly()
    {
        Assert.True(SkipScenarioAttribute.ShouldSkipScenario(new Skipped()));
        Assert.False(SkipScenarioAttribute.ShouldSkipScenario(this));
        Assert.Throws<ArgumentException>(() => new SkipScenarioAttribute());
    }
}
