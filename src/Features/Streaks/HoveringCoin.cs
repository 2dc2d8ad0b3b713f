namespace TovraSDK;

/// <summary>The coin that hovers over the streak's points while they count up.</summary>
public sealed class HoveringCoin : Component
{
    /// <summary>Lets the coin swell when others arrive.</summary>
    public required ScaleOnEventEffect scalingHitEffect { get; init; }

    /// <summary>Lets the coin hover in the state "Hovering", until it is sent away with "Hide".</summary>
    public required Animator coinAnimator { get; init; }

    /// <summary>Whether the coin is larger than at rest.</summary>
    public bool IsScaled => scalingHitEffect is { Active: true, IsScaled: true };
    public bool IsSpinning => coinAnimator.Object.ActiveInScene && coinAnimator.StateName() == "Hovering";

    /// <summary>Whether anything about the coin still moves.</summary>
    public bool IsHovering => IsScaled || IsSpinning;

    /// <summary>Sends the coin away.</summary>
    public void Finish()
    {
        if (coinAnimator.Object.ActiveInScene) coinAnimator.Fire("Hide"); // An absent coin would remember it and leave the next time.
    }

    /// <summary>Lets the coin swell once.</summary>
    public void Ping() => scalingHitEffect.Hit();

    protected override void Enabled() => scalingHitEffect.ResetScale();

    protected override void Disabled() => scalingHitEffect.ResetScale();
}
