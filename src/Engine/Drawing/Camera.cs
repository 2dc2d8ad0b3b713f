namespace Pelmora.Engine;

/// <summary>Looks at the world from the depth of its object towards greater depths, without perspective.</summary>
public sealed class Camera : Component
{
    static Camera() => App.OnReset(() => Main = null);

    /// <summary>The camera through which the world is seen: the latest that was switched on.</summary>
    public static Camera? Main { get => field.Alive(); private set; }

    /// <summary>Half the height that the camera sees, in units of the world.</summary>
    public float Size { get; set; } = 5;

    /// <summary>How far away a thing must be to be seen.</summary>
    public float Near { get; set; } = 0.3f;

    /// <summary>How far away a thing may be to be seen.</summary>
    public float Far { get; set; } = 1000;

    /// <summary>The colour that is seen where there is nothing else.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>Turns a point of the world into pixels of the picture, from its lower left corner.</summary>
    public Vector2 ToScreen(Vector2 world) => Vector2.Transform(world, View(Screen.Size));

    /// <summary>Turns a pixel of the picture, such as the pointer's, into a point of the world.</summary>
    public Vector2 ToWorld(Vector2 screen) => Matrix3x2.Invert(View(Screen.Size), out var back) ? Vector2.Transform(screen, back) : Object.Position;

    internal bool Sees(float depth) => depth - Object.Depth is var away && away >= Near && away <= Far;

    /// <summary>Leads from the world to the pixels of a picture, y upwards.</summary>
    internal Matrix3x2 View(Vector2 picture) =>
        Matrix3x2.CreateTranslation(-Object.Position)
        * Matrix3x2.CreateRotation(float.DegreesToRadians(-Object.Angle))
        * Matrix3x2.CreateScale(picture.Y / (2 * Size))
        * Matrix3x2.CreateTranslation(picture / 2);

    protected override void Enabled() => Main = this;

    protected override void Disabled()
    {
        if (Main == this) Main = null;
    }
}
