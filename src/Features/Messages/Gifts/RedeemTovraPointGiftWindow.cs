namespace TovraSDK;

/// <summary>
/// Reveals points that the player gets: coins fly to a counter, which goes from the old balance to the new one. It is there while the back
/// end is asked, and removes itself at the end.
/// </summary>
public sealed partial class RedeemTovraPointGiftWindow : Component
{
    const string ActivatedTrigger = "Activated";
    const float ReturnSeconds = 0.2f;

    int? previous, next;
    float streamDuration;

    /// <summary>Raised when the window goes, with whether coins have flown.</summary>
    public Signal<bool> onWindowClosed { get; init; } = new();

    /// <summary>Reveals the points once "Activated" is fired; its clip makes the calls that begin the stream of coins.</summary>
    public required Animator animator { get; init; }

    /// <summary>Show how many points there are.</summary>
    public required IReadOnlyList<Label> amountLabels { get; init; }

    /// <summary>The canvas of the window.</summary>
    public required Canvas canvas { get; init; }

    /// <summary>Whether the window lies before the camera of the reward layer.</summary>
    public bool matchSdkCameraPosition { get; init; }

    /// <summary>How long coins fly when nobody says, in seconds.</summary>
    public float defaultCoinStreamDuration { get; init; } = 2;

    /// <summary>Sets how many points there are, as a text.</summary>
    public string RedeemedPointText
    {
        set
        {
            foreach (var label in amountLabels) label.Text = value;
        }
    }

    /// <summary>Takes the dashboard's own counter out of sight while this one stands for it; its place stays.</summary>
    public static bool HidingRealDashboardDisplay
    {
        set => DashboardReferences.Instance?.TovraPointsDisplay.Alive()?.Object.FadeTo(value ? 0 : 1, value ? 0 : ReturnSeconds).InRealTime().Play();
    }

    /// <summary>Begins to reveal what the player got; a balance that isn't known can't be counted.</summary>
    /// <param name="previousPoints">The balance before.</param>
    /// <param name="newPoints">The balance from now on.</param>
    /// <param name="duration">For how many seconds coins fly.</param>
    public void SetComplete(int? previousPoints, int? newPoints, float? duration)
    {
        (previous, next, streamDuration) = (previousPoints, newPoints, duration ?? defaultCoinStreamDuration);
        RedeemedPointText = next - previous is { } gain ? $"+{Formatting.FormatTovraPoints(gain)}" : "Log in to see!";
        animator.Fire(ActivatedTrigger);
        HidingRealDashboardDisplay = true;
    }

    /// <summary>Ends the window at once.</summary>
    public void CloseAndDestroy()
    {
        if (IsDestroyed) return;
        onWindowClosed.Raise(playedStream);
        Object.Destroy();
    }

    /// <summary>Lets a sound be heard, as part of a clip.</summary>
    public void PlayClipAnimationEvent(SoundClip clip) => SoundEffects.PlayClip(clip);

    /// <inheritdoc/>
    protected override void Started()
    {
        if (matchSdkCameraPosition && GameSdk.IsCreated && GameSdk.Instance.Camera.Alive() is { } camera) Object.Position = camera.Object.Position;
    }

    // However the window ends, the dashboard has its counter back.
    /// <inheritdoc/>
    protected override void Destroyed() => HidingRealDashboardDisplay = false;
}
