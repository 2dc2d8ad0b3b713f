namespace Features.Tests;

public class MaterialTests
{
    const string Program = "uniform shader image; uniform float _Gone; uniform float4 _Glow; half4 main(float2 at) { return image.eval(at) * (1 - _Gone) + _Glow; }";

    readonly List<string> told = [];
    readonly Material own = new(Program);

    [Fact]
    public void Effects_beside_each_other_share_a_copy_that_ends_with_the_first()
    {
        using var app = new Headless();
        var image = new Image { Material = own };
        var first = Gone(image);
        var second = new ColorTweenForImage { target = image, propertyName = "_Glow", toValue = Color.White };
        var thing = Scenes.Active.Add(new SceneObject("Image") { Components = [image, first, second] });
        app.Run(0.5);
        Assert.NotSame(own, image.Material);
        Assert.Equal((image.Material, image.Material), (first.RenderMaterial, second.RenderMaterial));
        Assert.InRange(image.Material!.GetNumber("_Gone"), 0.4f, 0.6f);
        Assert.InRange(image.Material.GetColor("_Glow").A, 0.4f, 0.6f);

        first.DestroyNow();
        Assert.Same(own, image.Material);
        Assert.Equal((0, Color.Clear), (own.GetNumber("_Gone"), own.GetColor("_Glow")));
        second.Active = false;
        second.Play();
        app.Run(0.5);
        Assert.InRange(image.Material!.GetColor("_Glow").A, 0.4f, 0.6f);
        thing.DestroyNow();
    }

    [Theory]
    [InlineData(0, 2.5, "on", "ended")]
    [InlineData(1, 2.5, "on", "round")]
    [InlineData(2, 4.5, "on", "round", "round")]
    [InlineData(-1, 4.7, "on", "round", "round", "round")]
    public void An_effect_tells_of_its_rounds(int rounds, double seconds, params string[] events)
    {
        using var app = new Headless();
        var image = new Image { Material = own };
        Scenes.Active.Add(new SceneObject("Image") { Components = [image, Gone(image, rounds: rounds, pause: 0.5f)] });
        app.Run(seconds);
        Assert.Equal(events, told);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 0.5f)]
    public void An_effect_that_is_switched_off_puts_the_value_back_or_leaves_it(bool restores, float value)
    {
        using var app = new Headless();
        var image = new Image { Material = own };
        var effect = Gone(image, restores: restores, wait: 1);
        Scenes.Active.Add(new SceneObject("Image") { Components = [image, effect] });
        app.Run(0.9);
        Assert.Equal((0, 1), (image.Material!.GetNumber("_Gone"), told.Count));
        app.Run(0.6);
        effect.Active = false;
        Assert.Equal(value, image.Material.GetNumber("_Gone"), 0.05f);
        effect.Play();
        Assert.Equal(0, image.Material.GetNumber("_Gone"));
        app.Run(1.5);
        Assert.Equal(0.5f, image.Material.GetNumber("_Gone"), 0.05f);
        Assert.Equal(["on", "moves", "moves"], told);
    }

    [Fact]
    public void An_effect_without_a_value_to_change_says_so()
    {
        using var app = new Headless();
        var image = new Image { Material = own };
        var effect = new FloatTweenForImage { target = image };
        Scenes.Active.Add(new SceneObject("Image") { Components = [image, effect] });
        Assert.Equal((false, own), (effect.Active, image.Material));
        Assert.Equal(["SimplePropertyEase: propertyName is not set"], app.Said(LogLevel.Error));
    }

    FloatTweenForImage Gone(Image image, int rounds = -1, float pause = 0, float wait = 0, bool restores = true) => new()
    {
        target = image, propertyName = "_Gone", toValue = 1, loopCount = rounds, endDelay = pause, initialDelay = wait, restoreInitialValueWhenTurnedOff = restores,
        onEffectStarted = new(() => told.Add("on")), onEffectStartedAfterInitialDelay = new(() => told.Add("moves")),
        onEffectAboutToLoop = new(() => told.Add("round")), onEffectEnded = new(() => told.Add("ended")),
    };
}
