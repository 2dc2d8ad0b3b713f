namespace RizizeZUZ;

/// <summary>A stored switch.</summary>
public sealed class BoolUserPref : UserPrefBase<bool, DefaultPrefComparer<bool>>
{
    /// <summary>Turns the switch on when it is off, and off when it is on.</summary>
    public void Toggle() => Value = !Value;

    /// <summary>Turns the switch on or off.</summary>
    public void Toggle(bool tf) => Value = tf;

    protected override void Serialize(bool value)
    {
        if (value == DefaultValue) Preferences.Delete(Key);
        else Preferences.SetInt(Key, value ? 1 : 0);
    }

    protected override void Deserialize(out bool value) => value = Preferences.GetInt(Key, DefaultValue ? 1 : 0) == 1;
}

/// <summary>A stored whole number.</summary>
public sealed class IntUserPref : UserPrefBase<int, DefaultPrefComparer<int>>
{
    protected override void Serialize(int value)
    {
        if (value == DefaultValue) Preferences.Delete(Key);
        else Preferences.SetInt(Key, value);
    }

    protected override void Deserialize(out int value) => value = Preferences.GetInt(Key, DefaultValue);
}

/// <summary>A stored fraction. What differs from the default only by rounding isn't stored.</summary>
public sealed class FloatUserPref : UserPrefBase<float, DefaultPrefComparer<float>>
{
    protected override void Serialize(float value)
    {
        if (value.Approximately(DefaultValue)) Preferences.Delete(Key);
        else Preferences.SetFloat(Key, value);
    }

    protected override void Deserialize(out float value) => value = Preferences.GetFloat(Key, DefaultValue);
}

/// <summary>A stored text.</summary>
public sealed class StringUserPref : UserPrefBase<string, DefaultPrefComparer<string>>
{
    protected override void Serialize(string value)
    {
        if (value == DefaultValue) Preferences.Delete(Key);
        else Preferences.SetText(Key, value);
    }

    protected override void Deserialize(out string value) => value = Preferences.GetText(Key, DefaultValue);
}
