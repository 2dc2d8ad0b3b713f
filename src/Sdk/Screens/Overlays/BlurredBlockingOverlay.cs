namespace TovraSDK;

/// <summary>Keeps the player's presses from what lies below, and blurs that.</summary>
public sealed class BlurredBlockingOverlay : Component
{
    /// <summary>What blurs.</summary>
    public required BlurHelper blurHelper { get; init; }

    /// <summary>The sign that something loads.</summary>
    public Animator? loadingIndicator { get; init; }

    /// <summary>Whether the sign that something loads is seen.</summary>
    public bool ShowLoadingIndicator
    {
        get => loadingIndicator?.Object.Active ?? false;
        set => loadingIndicator?.Object.Active = value;
    }

    /// <summary>Leads the blur from one strength to another.</summary>
    public void Blur(float initialDistortion, float finalDistortion, float duration, Func<float, float>? ease = null, Action? onComplete = null)
    {
        blurHelper.DistortionAmount = initialDistortion;
        blurHelper.Blur(finalDistortion, duration, ease, onComplete);
    }

    /// <summary>Leads the blur from where it stands to another strength.</summary>
    public void Blur(float distortionAmount, float duration, Func<float, float>? ease = null, Action? onComplete = null) =>
        blurHelper.Blur(distortionAmount, duration, ease, onComplete);
}
