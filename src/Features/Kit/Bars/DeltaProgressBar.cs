namespace TovraSDK;

/// <summary>
/// A bar that shows how far something was, and how far it has come since. How the gain is shown, and what happens when the bar is
/// full, are animations to choose.
/// </summary>
public sealed class DeltaProgressBar : Component
{
    Timeline? change;
    bool initialized;

    /// <summary>A part of how a change is shown.</summary>
    public interface IFillAnimation
    {
        /// <summary>Called once, before all else.</summary>
        void Setup(DeltaProgressBar owner);

        /// <summary>Called at the start of each change: puts what the animation moves to its beginning.</summary>
        void SetProgress(float previousProgressClamped, float newProgressClamped);

        /// <summary>Adds the movement of the animation to that of the bar, in whose time it plays.</summary>
        void BuildSequence(Timeline sequence, float previousProgressClamped, float newProgressClamped);
    }

    /// <summary>Raised with the new progress when the gain has been shown.</summary>
    public Signal<float> finishedChanging { get; init; } = new();

    /// <summary>Raised when the bar is full, and that has been shown.</summary>
    public Signal filled { get; init; } = new();

    public Color previousProgressColor { get; init; } = Color.White;
    public Color updatedProgressColor { get; init; } = new(1, 0.92156863f, 0.015686275f);

    /// <summary>Whether <see cref="divider"/> is ever seen.</summary>
    public bool showDivider { get; init; } = true;

    /// <summary>Whether the bar also moves while the game is paused.</summary>
    public bool useUnscaledTime { get; init; }

    /// <summary>What is added to a change that fills the bar.</summary>
    public IFillAnimation? completedAnimation { get; init; }

    /// <summary>How the gain is shown.</summary>
    public required IFillAnimation deltaFillAnimation { get; init; }

    /// <summary>Shows how far it was.</summary>
    public required Image previousProgressFill { get; init; }

    /// <summary>Shows how far it is now; it lies behind <see cref="previousProgressFill"/>.</summary>
    public required Image updatedProgressFill { get; init; }

    /// <summary>Marks how far it was.</summary>
    public Image? divider { get; init; }

    /// <summary>Whether who listens is told of the change that is being shown.</summary>
    internal bool Tells { get; private set; }

    /// <summary>Whether there is a gain to be marked; the divider is only seen then.</summary>
    internal bool DividerShown { set => divider?.Object.Active = value && showDivider; }

    /// <summary>Shows the way from one progress to a higher one, each from 0 to 1.</summary>
    public void SetProgress(float previousProgress, float updatedProgress, bool instant, bool invokeEvents)
    {
        InitializeIfNeeded();
        change?.Kill();
        Tells = invokeEvents;
        var updated = Math.Clamp(updatedProgress, 0, 1);
        var previous = MathF.Min(Math.Clamp(previousProgress, 0, 1), updated);
        previousProgressFill.Fill = updatedProgressFill.Fill = previous;
        UpdateDividerPosition();
        OverrideFillColors(previousProgressColor, updatedProgressColor);
        DividerShown = updated < 1;

        deltaFillAnimation.SetProgress(previous, updated);
        completedAnimation?.SetProgress(previous, updated);
        var sequence = change = new Timeline().OwnedBy(this).InRealTime(useUnscaledTime);
        deltaFillAnimation.BuildSequence(sequence, previous, updated);
        if (updated >= 1) completedAnimation!.BuildSequence(sequence, previous, updated);
        sequence.Then(() => change = null);
        if (instant) sequence.Complete();
        else if (IsRunning) sequence.Play();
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

    /// <summary>Gives the fills other colours until the next change.</summary>
    public void OverrideFillColors(Color currentProgress, Color newProgress)
    {
        InitializeIfNeeded();
        (previousProgressFill.Color, updatedProgressFill.Color) = (currentProgress, newProgress);
    }

    public void ResetColors() => SetProgress(0.25f, 0.5f, instant: true, invokeEvents: false);
    public void SetZero() => SetProgress(0, 0, instant: true, invokeEvents: false);
    public void SetZeroAndHalf() => SetProgress(0, 0.5f, instant: false, invokeEvents: false);
    public void SetOneThirdAndTwoThirds() => SetProgress(0.33f, 0.66f, instant: false, invokeEvents: false);
    public void SetFull() => SetProgress(0.5f, 1, instant: false, invokeEvents: false);
    public void SetHalfInstant() => SetProgress(0.25f, 0.5f, instant: true, invokeEvents: false);

    protected override void Created()
    {
        if (!initialized) SetZero();
    }

    protected override void Enabled()
    {
        UpdateDividerPosition();
        change?.Play();
    }

    protected override void Resized() => UpdateDividerPosition();

    protected override void Disabled() => change?.Pause();

    protected override void Destroyed() => change?.Kill();

    void InitializeIfNeeded()
    {
        if (initialized) return;
        initialized = true;
        if (divider?.Object.Area is { } area) area.AnchorMin = area.AnchorMax = area.Pivot = new(0.5f);
        DividerShown = true;
        deltaFillAnimation.Setup(this);
        completedAnimation?.Setup(this);
    }

    void UpdateDividerPosition()
    {
        if (divider?.Object is not { Parent: { } parent } mark || !Object.ActiveInScene) return;
        var (fill, bounds) = (previousProgressFill.Object, previousProgressFill.Object.Area!.Bounds);
        mark.LocalPosition = parent.ToLocal(fill.ToWorld(new(bounds.X + bounds.Width * previousProgressFill.Fill, 0)));
    }
}
