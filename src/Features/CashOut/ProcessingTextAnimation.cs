namespace TovraSDK;

/// <summary>Lets an animator run exactly as long as its own object is seen.</summary>
public sealed class ProcessingTextAnimation : Component
{
    public required Animator ProcessingAnimator { get; init; }

    protected override void Enabled() => ProcessingAnimator.Active = true;

    protected override void Disabled() => ProcessingAnimator.Active = false;
}
