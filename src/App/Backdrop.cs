namespace Pelmora;

/// <summary>The ground that boot, splash and loading share, so that going from one to the next shows no seam.</summary>
static class Backdrop
{
    public static SceneObject Camera() => new("Camera") { LocalDepth = -10, Components = [new Camera { Background = Looks.Below }] };

    public static SceneObject Ground(params IReadOnlyList<SceneObject> children) => new("Ground")
    {
        Components = [new Canvas(), new Image { Box = Looks.Background }],
        Children = children,
    };
}
