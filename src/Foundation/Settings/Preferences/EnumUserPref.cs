namespace RizizeZUZ;

/// <summary>
/// A stored choice, by its name; the default is stored, too. Each choice has a class of its own. Two of one class are equal when
/// the same is stored for both, so they are no keys for a dictionary.
/// </summary>
public abstract class EnumUserPref<TEnum> : UserPrefBase<TEnum, DefaultPrefComparer<TEnum>>, IEquatable<EnumUserPref<TEnum>>
    where TEnum : struct, Enum
{
    protected override void Serialize(TEnum value) => Preferences.SetText(Key, value.ToString());

    protected override void Deserialize(out TEnum value) => value = Stored() ?? DefaultValue;

    /// <summary>Whether something is stored for both, and the same.</summary>
    public bool Equals(EnumUserPref<TEnum>? other) => Stored() is { } mine && other?.Stored() is { } theirs && mine.Equals(theirs);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj) || (obj?.GetType() == GetType() && Equals((EnumUserPref<TEnum>)obj));

    public override int GetHashCode() => Stored()?.GetHashCode() ?? 0;

    public static bool operator ==(EnumUserPref<TEnum>? a, EnumUserPref<TEnum>? b) => Equals(a, b);

    public static bool operator !=(EnumUserPref<TEnum>? a, EnumUserPref<TEnum>? b) => !Equals(a, b);

    TEnum? Stored()
    {
        if (!HasValue) return null;
        var text = Preferences.GetText(Key);
        if (Enum.TryParse<TEnum>(text, ignoreCase: true, out var value)) return value;
        Log.Error($"could not parse enum of type '{typeof(TEnum).Name}' from '{text}'; using default value {DefaultValue}");
        return null;
    }
}
