namespace Pelmora.Messages;

/// <summary>What the windows share in which something is revealed: a veil over the game, rays, and a thing in their middle.</summary>
static class Reveal
{
    /// <summary>Where the thing is, above the middle of the picture.</summary>
    public const float Y = -90;

    const float Strength = 0.94f;

    // Lighter in the middle. Nothing of it is left at the strength 0, whatever the tint.
    static readonly Material veil = new("""
        uniform shader image;
        uniform float _Size;
        uniform float4 _Color;
        half4 main(float2 at) {
            half3 color = mix(half3(0.07, 0.05, 0.17), half3(0.26, 0.2, 0.52), image.eval(at).a) * _Color.rgb;
            return half4(color, 1) * _Size;
        }
        """);

    /// <summary>The veil over all that lies below: "_Size" is its strength, "_Color" its tint.</summary>
    public static Material Veil()
    {
        var material = veil.Copy();
        material.SetNumber("_Size", Strength);
        material.SetColor("_Color", new(0.8f, 0.8f, 0.8f));
        return material;
    }

    /// <summary>Fills the window with its veil, takes all presses, and lets a game wait.</summary>
    public static SceneObject Ground(Image image)
    {
        image.Sprite = Assets.Sprite(Backdrop.Spot);
        return new("Veil") { Area = Area.Fill(), Components = [image, new PauseWhileOpen()] };
    }

    /// <summary>Rays around the thing.</summary>
    public static SceneObject Light() => Rays.Build(Area.Center(1500, 1500, 0, Y), Looks.Accent.WithAlpha(0.22f));
}
