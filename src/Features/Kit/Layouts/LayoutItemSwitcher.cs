namespace TovraSDK;

/// <summary>Lets an element switch between two sizes: of two layout elements always one is on.</summary>
public sealed class LayoutItemSwitcher : Component
{
    public LayoutElement? primaryLayoutItem { get; init; }
    public LayoutElement? secondaryLayoutItem { get; init; }
    public Signal<bool> onPrimaryToggled { get; init; } = new();
    public Signal<bool> onSecondaryToggled { get; init; } = new();

    /// <summary>Whether the first of the two is on.</summary>
    public bool IsPrimaryToggled
    {
        get => primaryLayoutItem?.Active ?? false;
        set
        {
            primaryLayoutItem?.Active = value;
            secondaryLayoutItem?.Active = !value;
            onPrimaryToggled.Raise(value);
            onSecondaryToggled.Raise(!value);
        }
    }

    /// <summary>Takes the other size.</summary>
    public void Toggle() => Toggle(!IsPrimaryToggled);

    /// <summary>Takes the first size or the second.</summary>
    public void Toggle(bool tf) => IsPrimaryToggled = tf;

    /// <summary>Switches the second off where both are on, and on where both are off.</summary>
    public void EnsureConsistent()
    {
        if (primaryLayoutItem is not { } first || secondaryLayoutItem is not { } second || first.Active != second.Active) return;
        second.Active = !first.Active;
        onSecondaryToggled.Raise(second.Active);
    }

    protected override void Enabled() => EnsureConsistent();
}
