namespace RizizeZUZ;

/// <summary>A value or none. Two are equal when both hold equal values of one type, or both none.</summary>
public interface IOptional<T>
{
    /// <summary>The value; fails where there is none.</summary>
    T Value { get; }

    /// <summary>Whether there is a value.</summary>
    bool HasValue();
}

/// <summary>Makes optional values.</summary>
public static class Optional
{
    /// <summary>No value.</summary>
    public static IOptional<T> Empty<T>() => new Content<T>(false, default);

    /// <summary>A value, which must not be null.</summary>
    public static IOptional<T> Of<T>(T value) => new Content<T>(true, value is null ? throw new ArgumentNullException(nameof(value)) : value);

    /// <summary>A value, or none for null.</summary>
    public static IOptional<T> OfNullable<T>(T? value) => value is null ? Empty<T>() : Of(value);

    sealed record Content<T>(bool Held, T? Thing) : IOptional<T>
    {
        public T Value => Held ? Thing! : throw new InvalidOperationException("Cannot retrieve value if it is not set");

        public bool HasValue() => Held;

        public override int GetHashCode() => Held ? Thing!.GetHashCode() : 0;
    }
}
