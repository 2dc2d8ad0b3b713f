namespace TovraSDK;

/// <summary>A condition that code or a button switches.</summary>
public sealed class ConditionallyActiveScriptCondition : Component, ConditionallyActive.ICondition
{
    bool toggledOn = true;

    /// <summary>Who looks at the condition again when it is switched.</summary>
    public IReadOnlyList<ConditionallyActive?> toUpdateOnToggleChanged { get; set; } = [];

    /// <summary>Whether the condition holds.</summary>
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

    public bool IsMet() => Toggled;

    /// <summary>Lets the condition hold if it doesn't, and no longer if it does.</summary>
    public void Toggle() => Toggled = !Toggled;

    /// <summary>Sets whether the condition holds, for events that carry the answer.</summary>
    public void SetToggled(bool tf) => Toggled = tf;
}
