namespace Features.Tests;

public class EffectTests
{
    [Fact]
    public void A_shadow_is_made_of_copies_that_lie_further_and_further_off()
    {
        var copies = new DropShadow().DropShadowEffect();
        Assert.Equal(5, copies.Length);
        Assert.All(copies, copy => Assert.Equal(25f / 255, copy.Color.A));
        Assert.Equal((Vector2.Zero, Vector2.One), (copies[0].Offset, copies[0].Scale));
        Assert.Equal(10 * 1.008f + 0.8f, 10 * copies[4].Scale.X + copies[4].Offset.X, 1e-4f);
        Assert.Empty(new DropShadow { Iterations = -1 }.DropShadowEffect());
    }

    [Fact]
    public void A_text_waves_until_it_is_another_one()
    {
        using var app = new Headless();
        var label = new Label { Text = "Wave" };
        var wave = new TextAnimateCurve { label = label, curve = static x => x, amplitudeMultiplier = 10 };
        Scenes.Active.Add(new SceneObject("Canvas") { Components = [new Canvas(), label, wave] });
        Assert.Equal((5f, 0f, -5f), (wave.CalculateHeightOffset(20, 10, 10, 0.5f), wave.CalculateHeightOffset(20, 10, 0, 0.5f), wave.CalculateHeightOffset(10, 10, 10, -0.5f)));
        app.Step(2);
        Assert.NotNull(label.Pose);
        label.Text = "Still";
        app.Step();
        Assert.Equal((true, null), (wave.Playing, label.Pose));
        wave.Playing = false;
        wave.Playing = true;
        Assert.NotNull(label.Pose);
    }

    [Theory]
    [InlineData(true, 0.25, 0.25f)]
    [InlineData(true, 1.75, 0.25f)]
    [InlineData(false, 1.25, 0.25f)]
    public void A_star_goes_there_and_back_or_starts_over(bool pingPong, double seconds, float scale)
    {
        using var app = new Headless();
        Scenes.Active.Add(new SceneObject("Star") { Components = [new Image(), new TwinkleStarEffect { scaleCurve = static way => way, pingPong = pingPong }] });
        app.Run(seconds);
        Assert.Equal(scale, Scenes.FindByName("Star")!.LocalScale.X, 0.02f);
    }

    [Fact]
    public void Trembling_ends_upright()
    {
        using var app = new Headless();
        var ended = false;
        var jitter = new RotateImageEffect { style = RotateImageEffect.RotationStyle.Jitter, jitterRangeDegrees = (5, 9), jitterDuration = 0.3f, onJitterFinished = new(() => ended = true) };
        Scenes.Active.Add(new SceneObject("Thing") { Components = [jitter] });
        app.Run(0.2);
        Assert.InRange(jitter.Object.LocalAngle, 5, 9);
        app.Run(0.2);
        Assert.Equal((0, true, false), (jitter.Object.LocalAngle, ended, jitter.Active));
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 12)]
    public void What_enters_the_area_is_taken_away_and_answered(bool onceAFrame, int answers)
    {
        using var app = new Headless();
        var area = new BoxCollider { Size = new(4, 4), IsTrigger = true };
        var (coins, sparks) = (new ParticleSystem { Direction = 0, Speed = 10, Lifetime = 5, Meets = [area] }, new ParticleSystem { Lifetime = 5 });
        var killed = 0;
        var catcher = new KillParticlesOnCollisionEffect { psToEmit = sparks, numEmittedParticles = 3, limitOneBurstPerFrame = onceAFrame, onParticleKilled = new(() => killed++) };
        Scenes.Active.Add(new SceneObject("Source") { Components = [coins, catcher] });
        Scenes.Active.Add(new SceneObject("Area") { LocalPosition = new(5, 0), Components = [area, sparks] });
        app.Step();
        coins.Emit(4);
        app.Run(1);
        Assert.Equal((1, 0, answers), (killed, coins.Live.Length, sparks.Live.Length));
    }

    [Fact]
    public void Another_blur_takes_the_place_of_one_under_way()
    {
        using var app = new Headless();
        var (glass, heard) = (new Glass(), "");
        var blur = new BlurHelper { targetRenderer = glass, blurMaterial = new("uniform float _BumpAmt; uniform float _Size; uniform float4 _Color; half4 main(float2 at) { return half4(_Color * _BumpAmt * _Size); }") };
        Scenes.Active.Add(new SceneObject("Canvas") { Components = [new Canvas(), glass, blur] });
        blur.Blur(1, 0.2f, onComplete: () => heard += "first");
        app.Run(0.1);
        blur.Blur(0.5f, 0.2f, onComplete: () => heard += "second");
        app.Run(0.4);
        Assert.Equal(("second", 0.5f), (heard, glass.Material!.GetNumber("_BumpAmt")));
        blur.Blur(0.25f, -1);
        Assert.Equal(0.25f, glass.Material.GetNumber("_BumpAmt"));
        blur.Object.Active = false;
        blur.Blur(1, 9, onComplete: () => heard += " third");
        Assert.Equal(("second third", 1f), (heard, blur.DistortionAmount));
    }

    [Fact]
    public void Coins_fly_as_far_as_there_are_some_at_rest()
    {
        using var app = new Headless();
        SceneObject start = new("Start"), target = new("Target") { LocalPosition = new(5, 0) };
        var fly = new CoinFlyAnimation { objectTemplate = new(() => new("Coin")), startPosition = start, target = target, maxObjects = 10, minAnimDuration = 1, maxAnimDuration = 1 };
        Scenes.Active.Add(new SceneObject("Coins") { Components = [fly], Children = [start, target] });
        var coins = fly.Object.Children.Where(thing => thing.Name == "Coin");
        Assert.All(coins, coin => Assert.False(coin.Active));
        fly.Animate();
        app.Run(0.5);
        fly.Animate();
        Assert.Equal(10, coins.Count(coin => coin.Active));
        app.Run(0.7);
        Assert.Equal((7, 3), (fly.Objects, coins.Count(coin => coin.Active)));
        app.Run(0.5);
        Assert.Equal(10, fly.Objects);
    }
}
