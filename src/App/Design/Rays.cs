namespace Pelmora.Design;

/// <summary>Rays of light that turn slowly behind something great.</summary>
static class Rays
{
    public const string Picture = "art/scene/rays.png";

    /// <summary>Rays around the middle of a square of some size.</summary>
    public static SceneObject Build(Area area, Color color) => new("Rays")
    {
        Area = area,
        Components = [new Image { Sprite = Assets.Sprite(Picture), Color = color, TakesPointer = false }, new RotateImageEffect { rotationPerSecondDegrees = 20, useUnscaledTime = true }, new LayoutElement { Ignored = true }],
    };
}
