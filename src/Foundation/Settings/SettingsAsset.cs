namespace RizizeZUZ;

/// <summary>Settings or links between scenes that live beside them, with a name for the log.</summary>
public abstract class SettingsAsset
{
    /// <summary>The asset's name; by default that of its type.</summary>
    public string Name { get => field ?? GetType().Name; init; }

    /// <summary>The asset's name.</summary>
    public override string ToString() => Name;
}
