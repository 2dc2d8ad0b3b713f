namespace RizizeZUZ;

/// <summary>What is often done to the children of an object, and rectangles between its coordinates and those of the world.</summary>
public static class TransformExtensions
{
    /// <summary>Removes all children at the end of the frame.</summary>
    public static void DestroyAllChildren(this SceneObject? t)
    {
        foreach (var child in Children(t)) child.Destroy();
    }

    /// <summary>Removes the direct children that have a tag.</summary>
    public static void DestroyAllChildrenWithTag(this SceneObject? t, string tag)
    {
        foreach (var child in Children(t).Where(child => child.Tag == tag)) child.Destroy();
    }

    /// <summary>Removes the children that only show how things will look.</summary>
    public static void DestroyPlaceholderChildren(this SceneObject? t) => t.DestroyAllChildrenWithTag(Tags.Placeholder);

    /// <summary>Removes the children that were made while the app runs.</summary>
    public static void DestroyDynamicChildren(this SceneObject? t) => t.DestroyAllChildrenWithTag(Tags.Dynamic);

    /// <summary>
    /// Turns a rectangle in the object's coordinates into one of the world: the corner as a point, the size with its turn and
    /// scale.
    /// </summary>
    public static Rect TransformRect(this SceneObject? t, Rect r) => Transform(r, Existing(t).World);

    /// <summary>
    /// Turns a rectangle of the world into one in the object's coordinates: the corner as a point, the size with its turn and
    /// scale.
    /// </summary>
    public static Rect InverseTransformRect(this SceneObject? t, Rect r) =>
        Transform(r, Matrix3x2.Invert(Existing(t).World, out var inverse) ? inverse : default);

    static Rect Transform(Rect r, Matrix3x2 matrix)
    {
        var (corner, size) = (Vector2.Transform(r.Min, matrix), Vector2.TransformNormal(r.Size, matrix));
        return new(corner.X, corner.Y, size.X, size.Y);
    }

    static SceneObject Existing(SceneObject? t) => t.Alive() ?? throw new ArgumentNullException(nameof(t));

    // A copy: outside a running app, things go at once.
    static SceneObject[] Children(SceneObject? t) => t.Alive() is { } alive ? [.. alive.Children] : [];
}
