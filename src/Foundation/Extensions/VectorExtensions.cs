namespace RizizeZUZ;

/// <summary>Comparing vectors.</summary>
public static class VectorExtensions
{
    /// <summary>Whether two vectors are the same but for rounding.</summary>
    public static bool Approximately(this Vector2 a, Vector2 b) => a.X.Approximately(b.X) && a.Y.Approximately(b.Y);

    /// <inheritdoc cref="Approximately(Vector2, Vector2)"/>
    public static bool Approximately(this Vector3 a, Vector3 b) =>
        a.X.Approximately(b.X) && a.Y.Approximately(b.Y) && a.Z.Approximately(b.Z);
}
