namespace Pelmora.Game;

/// <summary>The quarters into which a target breaks. They are cut from its own picture.</summary>
static class Slices
{
    // Where the weight of a quarter of a disc lies on each side, as a part of its radius: it turns about that point.
    const float Middle = 0.424f, Radius = Sprites.TargetWidth / 2;

    static Material? broken;

    /// <summary>Shows a quarter of a round picture with uneven edges where it broke off, outlined like all else.</summary>
    public static Material Broken => broken ??= new("""
        uniform shader image;
        uniform float2 size;
        half4 main(float2 at) {
            float2 place = at / size - 0.5;
            float2 bite = abs(fract(place.yx * 9 + 0.2) - 0.5) * 0.03 + abs(fract(place.yx * 23) - 0.5) * 0.012;
            float2 away = abs(place) - bite;
            float edge = min(away.x, away.y);
            half4 color = image.eval(at);
            color.rgb = mix(half3(0.106, 0.078, 0.2) * color.a, color.rgb, smoothstep(0.016, 0.022, edge));
            return color * smoothstep(-0.001, 0.004, edge);
        }
        """);

    /// <summary>Lets the quarters of a picture fly apart and fall.</summary>
    public static ParticleSystem[] Of(string art)
    {
        var picture = Assets.Texture(art);
        return [Slice(picture, 1, 1, 45), Slice(picture, 0, 1, 135), Slice(picture, 0, 0, 225), Slice(picture, 1, 0, 315)];
    }

    static ParticleSystem Slice(Texture picture, int right, int up, float direction)
    {
        var (width, height) = (picture.Width / 2f, picture.Height / 2f);
        var slice = new Sprite(picture, new(right * width, up * height, width, height))
        {
            Pivot = new(float.Lerp(1 - Middle, Middle, right), float.Lerp(1 - Middle, Middle, up)),
        };
        return new()
        {
            Sprites = [slice], Material = Broken, Bursts = [1], Shape = Shape.Ring(Radius * Middle * MathF.Sqrt(2), (direction, direction)),
            Size = Radius, Speed = (4, 5.5f), Drag = 1.8f, Gravity = 1.6f, Spin = (-280, 280), Lifetime = 2.5f,
        };
    }
}
