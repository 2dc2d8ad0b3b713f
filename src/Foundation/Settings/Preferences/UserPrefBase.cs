namespace RizizeZUZ;

/// <summary>One stored preference, whatever its kind.</summary>
public abstract class UserPrefBase : SettingsAsset
{
    /// <summary>The key under which the preference is stored.</summary>
    public required string Key { get; init; }

    /// <summary>Whether a value is stored.</summary>
    public bool HasValue => Preferences.Has(Key);
}

/// <summary>
/// One stored preference: its key, its default, and who hears of its changes. It is read once; a change made behind its back
/// is seen the next time the app runs, so no two may have the same key.
/// </summary>
public abstract class UserPrefBase<TPref, TEqualityComparer> : UserPrefBase, IEquatable<TPref>
    where TEqualityComparer : IEqualityComparer<TPref>, new()
{
    static readonly TEqualityComparer Comparer = new();

    TPref value = default!;
    bool initialized;

    /// <summary>The value while nothing is stored.</summary>
    public required TPref DefaultValue { get; init; }

    /// <summary>Whether changes of the value are written to the log.</summary>
    public bool DebugChanges { get; init; }

    /// <summary>Raised with each new value, and with the first one when it is read.</summary>
    public Signal<TPref> OnValueChanged { get; init; } = new();

    /// <summary>The value; a new one is on its way to the disk when the call returns.</summary>
    public TPref Value
    {
        get
        {
            EnsureInitialized();
            return value;
        }
        set
        {
            EnsureInitialized();
            if (Comparer.Equals(this.value, value)) return;
            if (DebugChanges) Log.Info($"{Name} value changed from {this.value} to {value}");
            this.value = value;
            Serialize(value);
            Preferences.Save();
            OnValueChanged.Raise(value);
        }
    }

    /// <summary>Raised as <see cref="OnValueChanged"/> is; each new listener also hears the present value at once.</summary>
    public event Action<TPref> OnValueChangedImmediate
    {
        add
        {
            OnValueChanged.Add(value);
            value(Value);
        }
        remove => OnValueChanged.Remove(value);
    }

    /// <summary>Sets the value back to the default.</summary>
    public void Clear() => Value = DefaultValue;

    /// <summary>Whether the preference has this value.</summary>
    public bool Equals(TPref? other) => Comparer.Equals(Value, other);

    /// <summary>Stores a value; what says the same as the default may be removed instead.</summary>
    protected abstract void Serialize(TPref value);

    /// <summary>Reads the stored value, or the default.</summary>
    protected abstract void Deserialize(out TPref value);

    void EnsureInitialized()
    {
        if (initialized) return;
        initialized = true;
        Deserialize(out value);
        OnValueChanged.Raise(value);
    }
}
