namespace Features.Tests;

public class GradientTests
{
    static readonly ColorGradient fade = new((0, Color.Black), (1, Color.White));

    [Theory]
    [InlineData(GradientImage.Style.Horizontal, 300, 80, false, 300, 1)]
    [InlineData(GradientImage.Style.Vertical, 300, 80, false, 1, 80)]
    [InlineData(GradientImage.Style.Both, 30, 10, true, 32, 12)]
    [InlineData(GradientImage.Style.Horizontal, 5000, 80, false, 4096, 1)]
    [InlineData(GradientImage.Style.Both, 0.4f, float.PositiveInfinity, false, 1, 1)]
    public void The_texture_has_the_size_of_the_image(GradientImage.Style style, float width, float height, bool compress, int textureWidth, int textureHeight)
    {
        using var app = new Headless();
        var gradient = Show(new() { style = style, horizontalGradient = fade, verticalGradient = fade, compress = compress }, width, height);
        app.Step();
        Assert.Equal((textureWidth, textureHeight), gradient.generatedTextureDimensions);
        var texture = gradient.TargetImage.OverrideSprite!.Texture;
        Assert.Equal((!gradient.HasHorizontalGradient, !gradient.HasVerticalGradient), (texture.RepeatsAcross, texture.RepeatsUpwards));
    }

    [Fact]
    public void It_follows_the_image_and_goes_with_the_component()
    {
        using var app = new Headless();
        var gradient = Show(new() { style = GradientImage.Style.Horizontal, horizontalGradient = fade }, 100, 50);
        gradient.Object.Area!.Size = new(200, 50);
        app.Step(2);
        Assert.Equal(200, gradient.generatedTextureDimensions.Width);
        gradient.Active = false;
        Assert.Null(gradient.TargetImage.OverrideSprite);
    }

    [Fact]
    public void What_cannot_be_made_is_told_and_changes_nothing()
    {
        using var app = new Headless();
        var gradient = Show(new() { horizontalGradient = fade }, 100, 50);
        app.Step();
        Assert.Null(gradient.TargetImage.OverrideSprite);
        gradient.verticalGradient = fade;
        gradient.ForceGenerate();
        app.Step();
        gradient.style = (GradientImage.Style)3;
        Assert.Throws<ArgumentOutOfRangeException>(gradient.ForceGenerate);
        Assert.NotNull(gradient.TargetImage.OverrideSprite);
        gradient.style = 0;
        gradient.ForceGenerate();
        Assert.Equal((null, "no gradient style selected"), (gradient.TargetImage.OverrideSprite, app.Said(LogLevel.Error).Single()));
    }

    static GradientImage Show(GradientImage gradient, float width, float height)
    {
        Scenes.Active.Add(new SceneObject("Canvas") { Components = [new Canvas()], Children = [new("Picture") { Area = Area.Center(width, height), Components = [new Image(), gradient] }] });
        return gradient;
    }
}
