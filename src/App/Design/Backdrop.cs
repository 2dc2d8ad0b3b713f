namespace Pelmora.Design;

/// <summary>The title on its ground, which boot, splash and loading share, so that going from one to the next shows no seam.</summary>
static class Backdrop
{
    /// <summary>The title, and the soft light that lies behind it and many other things.</summary>
    public const string Logo = "art/scene/logo.png", Spot = "art/scene/spot.png";

    /// <summary>How far the title lies above the middle.</summary>
    public const float Up = 120;

    public static readonly string[] Pictures = [Logo, Spot];

    public static SceneObject Camera() => new("Camera") { LocalDepth = -10, Components = [new Camera { Background = Looks.Below }] };

    public static SceneObject Ground(params IReadOnlyList<SceneObject> children) => new("Ground")
    {
        Components = [new Canvas(), new Image { Box = Looks.Background }],
        Children = children,
    };

    public static SceneObject Title() => Icons.Picture("Title", Logo, Area.Center(860, 620, y: Up));

    /// <summary>The light behind the title.</summary>
    public static SceneObject Glow() => new("Glow")
    {
        Area = Area.Center(1300, 1300, y: Up),
        Components = [new Image { Sprite = Assets.Sprite(Spot), Color = Looks.Shine.WithAlpha(0.6f), TakesPointer = false }],
    };
}
