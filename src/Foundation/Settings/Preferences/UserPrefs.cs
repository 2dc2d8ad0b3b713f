namespace RizizeZUZ;

/// <summary>A stored switch.</summary>
public sealed class BoolUserPref : UserPrefBase<bool, DefaultPrefComparer<bool>>
{
    /// <summary>Turns the switch on when it is off, and off when it is on.</summary>
    public void Toggle() => Value = !Value;

    /// <summary>Turns the switch on or off.</summary>
    public void Toggle(bool tf) => Value = tf;

    /// <inheritdoc/>
    protected override void Serialize(bool value)
    {
        if (value == DefaultValue) Preferences.Delete(Key);
        else Preferences.SetInt(Key, value ? 1 : 0);
    }

    /// <inheritdoc/>
    protected override void Deserialize(out bool value) => value = Preferences.GetInt(Key, DefaultValue ? 1 : 0) == 1;
}

/// <summary>A stored whole number.</summary>
public sealed class IntUserPref : UserPrefBase<int, DefaultPrefComparer<int>>
{
    /// <inheritdoc/>
    protected override void Serialize(int value)
    {
        if (value == DefaultValue) Preferences.Delete(Key);
        else Preferences.SetInt(Key, value);
    }

    /// <inheritdoc/>
    protected override void Deserialize(out int value) => value = Preferences.GetInt(Key, DefaultValue);
}

/// <summary>A stored fraction. What differs from the default only by rounding isn't stored.</summary>
public sealed class FloatUserPref : UserPrefBase<float, DefaultPrefComparer<float>>
{
    /// <inheritdoc/>
    protected override void Serialize(float value)
    {
        if (value.Approximately(DefaultValue)) Preferences.Delete(Key);
        else Preferences.SetFloat(Key, value);
    }

    /// <inheritdoc/>
    protected override void Deserialize(out float value) => value = Preferences.GetFloat(Key, DefaultValue);
}

/// <summary>A stored text.</summary>
public sealed class StringUserPref : UserPrefBase<string, DefaultPrefComparer<string>>
{
    /// <inheritdoc/>
    protected override void Serialize(string value)
    {
        if (value == DefaultValue) Preferences.Delete(Key);
        else Preferences.SetText(Key, value);
    }

    /// <inheritdoc/>
    protected override void Deserialize(out string value) => value = Preferences.GetText(Key, DefaultValue);
}
