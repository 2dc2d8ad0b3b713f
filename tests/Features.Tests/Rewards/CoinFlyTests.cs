/*
 * Follows coins on their flight, first with the particle animation alone and then with the reward
 * that owns it and the counter that it hits. Place puts components on an object in the active
 * scene, Setup starts a flight, and the clock of the headless app moves it on. The callbacks write
 * into the fields progress and ends, which the tests compare with the expected course.
 */
namespace Features.Tests;

public sealed class CoinFlyTests : IDisposable
{
    readonly Headless app = new();
    /// <summary>
    /// Shares of coins that have arrived, from 0 to 1, with -1 added when the animation reports its
    /// end, so one list proves the order of both callbacks.
    /// </summary>
    readonly List<float> progress = [];
    /// <summary>
    /// Counts a static event, so the end of any reward animation raises it, whichever object it
    /// came from.
    /// </summary>
    int ends;

    public CoinFlyTests()
    {
        TimeEx.Install();
        RewardAnimation.AnimationFinished += () => ends++;
    }

    public void Dispose() => app.Dispose();

    static SceneObject Place(string name, params Component[] components)
    {
        var thing = new SceneObject(name) { Components = components };
        Scenes.Active.Add(thing);
        return thing;
    }

    ParticleAttractionAnimation Coins(int count = 10, float lifetime = 20) => new()
    {
        ownParticleSystem = new() { Bursts = [count], Max = count, Lifetime = lifetime, RealTime = true }, useUnscaledTime = true,
        timeBeforeParticleAttraction = 0.1f, progressChanged = new(progress.Add), finished = new(() => progress.Add(-1)),
    };

    [Fact]
    public void CoinsSetOutOneAfterAnotherAndArriveSo()
    {
        var coins = Coins();
        Place("Coins", coins.ownParticleSystem, coins).Position = new(0, 5);
        coins.Setup(Place("Target", []));
        app.Run(0.1 + 0.25 + 1);
        // Partway through, 6 to 8 of the 14 entries are in, which proves that the coins do not
        // land together.
        Assert.InRange(progress.Count, 6, 8);
        app.Run(0.3);
        Assert.True(coins.Finished);
        // Ten coins add a tenth each. The zero comes twice before the first coin lands, and the 1
        // is repeated just before the end. Tenths are not exact as floats, hence the tolerance.
        Assert.Equal([0, 0, .1f, .2f, .3f, .4f, .5f, .6f, .7f, .8f, .9f, 1, 1, -1], progress, (a, b) => MathF.Abs(a - b) < 0.001f);
    }

    [Fact]
    public void AFlightLeadsToTheTargetWhereverThatIs()
    {
        var coins = Coins(1);
        Place("Coins", coins.ownParticleSystem, coins).Position = new(-3, 0);
        var target = Place("Target", []);
        (coins.delay, coins.easingCurve) = (0, t => t);
        // With no delay and an easing that changes nothing, the place of the coin is simply the
        // share of time flown.
        coins.Setup(target);
        app.Run(0.12);
        // The target moves after the start, so the coin must follow its present place and not the
        // one it had at Setup.
        target.Position = new(1, 8);
        app.Run(0.5);
        // Live positions are relative to the system's own object: from (-3, 0) to (1, 8) the way
        // is (4, 8), and half of it is (2, 4).
        Assert.Equal(0, Vector2.Distance(new(2, 4), coins.ownParticleSystem.Live[0].Position), 0.3f);
        // Losing the target in flight must finish the animation in the next frame, or whoever
        // waits for it would hang.
        target.DestroyNow();
        app.Step();
        Assert.True(coins.Finished);
    }

    [Theory]
    [InlineData(-4)]
    [InlineData(4)]
    public void AnArcRisesAboveTheStraightWay(float from)
    {
        var coins = Coins(1);
        Place("Coins", coins.ownParticleSystem, coins).Position = new(from, 0);
        (coins.delay, coins.arc) = (0, 0.5f);
        coins.Setup(Place("Target", []));
        app.Run(0.12 + 0.5);
        // Halfway along a distance of 4, an arc of 0.5 lifts the coin by 0.5 * 4 = 2. Both
        // starting sides are tried because the lift must be upwards whichever way the coin flies.
        Assert.Equal(0, Vector2.Distance(new(-from / 2, 2), coins.ownParticleSystem.Live[0].Position), 0.3f);
        app.Run(0.6);
        Assert.True(coins.Finished);
    }

    [Theory]
    [InlineData(20f, false, "not active in hierarchy")]
    [InlineData(0.01f, true, "particle system died before")]
    public void WhatCannotFlyIsFinishedAtOnce(float lifetime, bool active, string complaint)
    {
        // In the second case the particles live for 0.01 s, less than the 0.1 s before the
        // attraction begins, so there is nothing left to attract.
        var coins = Coins(lifetime: lifetime);
        Place("Coins", coins.ownParticleSystem, coins).Active = active;
        coins.Setup(Place("Target", []));
        app.Run(0.3);
        // Even a flight that fails reports full progress and then its end, so the points still
        // count and nobody waits in vain.
        Assert.Equal([1, -1], progress.TakeLast(2));
        Assert.Contains(complaint, app.Said(LogLevel.Error).Single());
    }

    RewardAnimation Reward(float timeout = 10)
    {
        // The coins' callbacks need the reward and the reward needs the coins. The lambdas capture
        // the variable and read it only when called, by which time it has been assigned.
        RewardAnimation reward = null!;
        var system = new ParticleSystem { Bursts = [5], Lifetime = 20, RealTime = true };
        var coins = new ParticleAttractionAnimation
        {
            ownParticleSystem = system, useUnscaledTime = true, timeBeforeParticleAttraction = 0.1f,
            progressChanged = new(part => reward.OnTovraPointProgress(part)), finished = new(() => reward.OnTovraPointAnimationFinished()),
        };
        reward = new() { tovraPointAnimation = coins, timeoutInSeconds = timeout };
        Place("Reward", system, coins, reward);
        return reward;
    }

    [Fact]
    public void AFlightOfCoinsEndsWhenTheCounterRests()
    {
        // The slow decay keeps the counter swollen well after the last coin, so that the wait for
        // its rest can be observed.
        var (pulse, told) = (new ScaleOnEventEffect { scaleDecayPerSecond = 0.1f }, new List<bool>());
        Place("Counter", pulse, new TovraCoinTarget { scaleOnEventEffect = pulse, activated = new(told.Add) });
        var reward = Reward();
        reward.Setup(3, 0.5f);
        app.Run(1.5);
        // The coins have landed, yet the end is not reported while the counter is still scaled.
        Assert.Equal((0, true, true), (ends, pulse.IsScaled, told.Single()));
        app.Run(4);
        Assert.Equal((1, true), (ends, reward.IsDestroyed));
        Assert.Equal([true, false], told);
        Assert.Empty(app.Said(LogLevel.Error));
    }

    [Fact]
    public void ItEndsAlsoWithoutACounterOrWhenItTakesTooLong()
    {
        Reward().Setup(0, 0);
        // The missing target does not raise the event inside Setup; it comes within the next two
        // frames, so a caller can still subscribe after Setup.
        Assert.Equal(0, ends);
        app.Step(2);
        Assert.Equal(1, ends);
        Assert.Contains("Could not find target", app.Said(LogLevel.Error).Single());

        var pulse = new ScaleOnEventEffect();
        Place("Counter", pulse, new TovraCoinTarget { scaleOnEventEffect = pulse });
        // Half a second is too short for the flight, so the timeout ends it. The log still holds
        // the first error, hence the second entry below.
        Reward(timeout: 0.5f).Setup(0, 0);
        app.Run(0.6);
        Assert.Equal(2, ends);
        Assert.Contains("timed out", app.Said(LogLevel.Error).ElementAt(1));
    }
}
