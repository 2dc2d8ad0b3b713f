namespace TovraSDK;

/// <summary>A condition that code or a button switches.</summary>
public sealed class ConditionallyActiveScriptCondition : Component, ConditionallyActive.ICondition
{
    bool toggledOn = true;

    /// <summary>Who looks again when it is switched.</summary>
    public IReadOnlyList<ConditionallyActive?> toUpdateOnToggleChanged { get; set; } = [];

    /// <summary>Whether it holds.</summary>
    public bool Toggled
    {
        get => toggledOn;
        set
        {
            if (toggledOn == value) return;
            toggledOn = value;
            foreach (var user in toUpdateOnToggleChanged) user.Alive()?.RecheckConditions();
        }
    }

    /// <inheritdoc/>
    public bool IsMet() => Toggled;

    /// <summary>Switches it to the other side.</summary>
    public void Toggle() => Toggled = !Toggled;

    /// <summary>Switches it, for events that carry the side.</summary>
    public void SetToggled(bool tf) => Toggled = tf;
}
