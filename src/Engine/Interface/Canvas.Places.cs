namespace Pelmora.Engine;

public sealed partial class Canvas
{
    /// <summary>Turns a place of the picture, such as the pointer's, into one in an element's own coordinates.</summary>
    public static Vector2 ToElement(SceneObject element, Vector2 point) =>
        element.ToLocal(CameraOf(element) is { } camera ? camera.ToWorld(point) : point);

    /// <summary>Turns a place in an element's own coordinates into one of the picture.</summary>
    public static Vector2 ToPicture(SceneObject element, Vector2 local) =>
        CameraOf(element) is { } camera ? camera.ToScreen(element.ToWorld(local)) : element.ToWorld(local);

    static Camera? CameraOf(SceneObject element) =>
        element.GetInParents<Canvas>(inactiveToo: true) is { IsOverlay: false } ? Camera.Main : null;
}
