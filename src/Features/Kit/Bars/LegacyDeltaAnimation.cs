namespace TovraSDK;

/// <summary>Lets the gain of a bar grow after a moment.</summary>
public sealed class LegacyDeltaAnimation : DeltaProgressBar.IFillAnimation
{
    DeltaProgressBar owner = null!;

    /// <summary>How long the gain grows, in seconds.</summary>
    public float fillDuration { get; init; } = 1;

    /// <summary>How long it waits, in seconds.</summary>
    public float hesitationDuration { get; init; } = 0.5f;
    public Func<float, float> fillEase { get; init; } = Ease.Linear;

    public void Setup(DeltaProgressBar owner) => this.owner = owner;

    public void SetProgress(float previousProgressClamped, float newProgressClamped) { }

    public void BuildSequence(Timeline sequence, float previousProgressClamped, float newProgressClamped)
    {
        owner.DividerShown = previousProgressClamped < 1;
        sequence.Wait(hesitationDuration);
        if (!newProgressClamped.Approximately(previousProgressClamped)) sequence.Then(owner.updatedProgressFill.FillTo(newProgressClamped, fillDuration, fillEase));
        if (owner.Tells) sequence.Then(() => owner.finishedChanging.Raise(newProgressClamped));
    }
}
