namespace TovraSDK;

/// <summary>
/// A bar of two fills, one behind the other. When the progress changes, one of them jumps there and the other follows after a
/// moment, so that the change is seen as a strip that closes.
/// </summary>
public sealed class DelayedProgressBar : Component
{
    Timeline? change;
    float progress = -1;

    /// <summary>Raised with the progress when a change has been shown.</summary>
    public Signal<float> onProgressFinishedChanged { get; init; } = new();

    /// <summary>How long the later fill takes to follow, in seconds.</summary>
    public float delayedFillDuration { get; init; } = 1;

    /// <summary>How long the later fill waits, in seconds.</summary>
    public float hesitationDuration { get; init; } = 0.5f;
    public Func<float, float> delayedFillEase { get; init; } = Ease.OutCubic;

    /// <summary>Whether the bar also moves while the game is paused.</summary>
    public bool useUnscaledTime { get; init; }

    /// <summary>Shows what has changed; it lies behind <see cref="currentFill"/>.</summary>
    public required Image deltaFill { get; init; }

    /// <summary>Shows the progress.</summary>
    public required Image currentFill { get; init; }

    /// <summary>How much of the bar is filled, from 0 to 1. Who sets it is always told when that has been shown.</summary>
    public float Progress
    {
        get => MathF.Max(progress, 0);
        set
        {
            var before = progress;
            progress = Math.Clamp(value, 0, 1);
            UpdateProgress(instant: progress.Approximately(before), invokeEvents: true);
        }
    }

    public Color DeltaFillColor { set => deltaFill.Color = value; }
    public Color CurrentFillColor { set => currentFill.Color = value; }

    /// <summary>Shows another progress; does nothing when it is the same.</summary>
    public void SetProgress(float progress, bool instant, bool invokeEvents)
    {
        if (progress.Approximately(this.progress)) return;
        this.progress = Math.Clamp(progress, 0, 1);
        UpdateProgress(instant, invokeEvents);
    }

    /// <summary>Stops the movement where it is; false when nothing moves or waits to.</summary>
    public bool Pause()
    {
        change?.Pause();
        return change is not null;
    }

    /// <summary>Lets the movement go on; false when there is none.</summary>
    public bool Resume()
    {
        change?.Play();
        return change is not null;
    }

    public void SetEmpty() => Progress = 0;
    public void SetHalf() => Progress = 0.5f;
    public void SetFull() => Progress = 1;

    protected override void Created()
    {
        if (progress < 0) deltaFill.Fill = currentFill.Fill = progress = 0;
    }

    protected override void Enabled()
    {
        // A change that came while the bar was out of sight is shown now.
        if (change is not null) change.Play();
        else UpdateProgress(instant: true, invokeEvents: false);
    }

    protected override void Disabled() => Forget();

    void UpdateProgress(bool instant, bool invokeEvents)
    {
        Forget();
        if (instant)
        {
            deltaFill.Fill = currentFill.Fill = progress;
            if (invokeEvents) onProgressFinishedChanged.Raise(progress);
            return;
        }
        var (first, later) = progress > currentFill.Fill ? (deltaFill, currentFill) : (currentFill, deltaFill);
        first.Fill = progress;
        change = new Timeline().Wait(hesitationDuration).Then(later.FillTo(progress, delayedFillDuration, delayedFillEase)).Then(() =>
        {
            change = null;
            if (invokeEvents) onProgressFinishedChanged.Raise(progress);
        }).OwnedBy(this).InRealTime(useUnscaledTime);
        if (IsRunning) change.Play();
    }

    void Forget()
    {
        change?.Kill();
        change = null;
    }
}
