namespace TovraSDK;

/// <summary>Lays a colour over a bar that is full.</summary>
public sealed class OverlaySolidColorAnimation : DeltaProgressBar.IFillAnimation
{
    DeltaProgressBar owner = null!;

    /// <summary>Covers the bar.</summary>
    public required Image overlayFill { get; init; }

    /// <summary>The colour with which the cover begins.</summary>
    public Color overlayInitialColor { get; init; }

    /// <summary>The colour that the cover takes.</summary>
    public Color overlayColor { get; init; }

    /// <summary>How long the colour changes, in seconds.</summary>
    public float duration { get; init; } = 1;

    /// <summary>How long it waits, in seconds.</summary>
    public float hesitationDuration { get; init; } = 0.5f;
    public Func<float, float> colorEase { get; init; } = Ease.Linear;

    /// <summary>Whether it waits for the gain to be shown.</summary>
    public bool fadeStartsAfterDeltaFill { get; init; }

    public void Setup(DeltaProgressBar owner)
    {
        this.owner = owner;
        overlayFill.Color = overlayInitialColor;
        overlayFill.Object.Active = false;
    }

    public void SetProgress(float previousProgressClamped, float newProgressClamped)
    {
        overlayFill.Object.Active = previousProgressClamped >= 1;
        if (previousProgressClamped < 1) overlayFill.Color = overlayInitialColor;
    }

    public void BuildSequence(Timeline sequence, float previousProgressClamped, float newProgressClamped)
    {
        overlayFill.Fill = 1;
        overlayFill.Object.Active = true;
        sequence.At((fadeStartsAfterDeltaFill ? sequence.Length : 0) + hesitationDuration, overlayFill.TintTo(overlayColor, duration, colorEase));
        sequence.Then(() =>
        {
            owner.DividerShown = false;
            if (owner.Tells) owner.filled.Raise();
        });
    }
}
