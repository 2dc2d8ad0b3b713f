using SkiaSharp;
using static Engine.Tests.Pixels;

namespace Engine.Tests;

public class MaterialTests
{
    const string Fade = """
        uniform shader image;
        uniform float2 size;
        uniform float _Edge;
        uniform float4 _Color;
        half4 main(float2 at) { return at.x < _Edge * size.x ? half4(_Color) : image.eval(at); }
        """;

    [Fact]
    public void A_material_changes_how_a_picture_is_drawn_and_a_copy_has_its_own_values()
    {
        var material = new Material(Fade);
        material.SetColor("_Color", Blue);
        material.SetNumber("_Edge", 0.5f);
        var copy = material.Copy();
        copy.SetNumber("_Edge", 0.25f);
        var sprite = new Sprite(Stripes(8, 8, Red));

        var picture = Texture.Draw(8, 8, painter =>
        {
            painter.Image(sprite, new(0, 0, 8, 4), Color.White, material);
            painter.Image(sprite, new(0, 4, 8, 4), Color.White, copy);
        });

        Assert.Equal(("BBBBRRRR", "BBRRRRRR"), (picture.Row(2), picture.Row(6)));
        Assert.Equal((0.5f, Blue, Color.Clear), (material.GetNumber("_Edge"), copy.GetColor("_Color"), copy.GetColor("_Edge")));
    }

    [Fact]
    public void Values_that_were_never_set_are_zero_whatever_the_memory_held_before()
    {
        var sprite = new Sprite(Stripes(8, 8, Red));
        var material = new Material(Fade);
        using var values = SKRuntimeEffect.CreateShader(Fade, out _);
        var used = Enumerable.Range(0, 20).Select(_ => SKData.Create(values.UniformSize)).ToArray();
        foreach (var data in used)
        {
            data.Span.Fill(0x3f); // As a number 0.75, or nearly.
            data.Dispose();
        }
        Material[] materials = [new(Fade), material.Copy()];
        var picture = Texture.Draw(8, 8, painter =>
        {
            for (var i = 0; i < 2; i++) painter.Image(sprite, new(0, i * 4, 8, 4), Color.White, materials[i]);
        });
        Assert.Equal(("RRRRRRRR", "RRRRRRRR"), (picture.Row(2), picture.Row(6)));
    }

    [Fact]
    public void What_a_program_leaves_clear_is_added_to_what_lies_below()
    {
        var light = new Material("uniform shader image; half4 main(float2 at) { return half4(image.eval(at).rgb, 0); }");
        var picture = Texture.Draw(2, 2, painter =>
        {
            painter.Box(new(0, 0, 2, 2), new(Red), Color.White);
            painter.Image(new Sprite(Stripes(2, 2, Color.White)), new(0, 0, 2, 2), new(0, 1, 0, 0.5f), light);
        });
        Assert.Equal(new(1, 0.5f, 0), picture.At(0, 0), (a, b) => MathF.Abs(a.G - b.G) < 0.01f && a.R == b.R && a.B == b.B && a.A == b.A);
    }

    [Fact]
    public void Mistakes_are_told_where_they_are_made()
    {
        Assert.Throws<ArgumentException>(() => new Material("half4 main(float2 at) { return nonsense; }"));
        Assert.Throws<ArgumentException>(() => new Material(Fade).SetNumber("_Missing", 1));
        Assert.ThrowsAny<ArgumentException>(() => new Material(Fade).SetNumber("_Color", 1));
    }
}
