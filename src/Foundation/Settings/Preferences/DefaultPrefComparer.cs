namespace RizizeZUZ;

/// <summary>Compares values as their type does.</summary>
public class DefaultPrefComparer<T> : EqualityComparer<T>
{
    public override bool Equals(T? x, T? y) => Default.Equals(x, y);

    public override int GetHashCode(T obj) => Default.GetHashCode(obj!);
}
