namespace TovraSDK;

/// <summary>Lets a stripe run over an element like a gleam, on request or again and again.</summary>
public sealed class Shine : Component
{
    const float LegacyRange = -2000;

    Routine? running;
    bool busy;

    /// <summary>The stripe; it moves along its own x axis.</summary>
    public required SceneObject shine { get; init; }

    /// <summary>How long a run of the stripe takes, in seconds.</summary>
    public float speed { get; init; } = 1;

    /// <summary>Where a run of the stripe starts and ends; by default <see cref="offset"/> decides that instead.</summary>
    public Vector2 localXRange { get; init; } = new(LegacyRange);

    /// <summary>Where a run without a <see cref="localXRange"/> ends; it starts twice this far to the left of its end.</summary>
    public float offset { get; init; }

    /// <summary>The shortest pause before a run of the stripe, in seconds.</summary>
    public float minDelay { get; init; }

    /// <summary>The longest pause before a run of the stripe, in seconds.</summary>
    public float maxDelay { get; init; }

    /// <summary>Seconds from the start of one run of the stripe to that of the next.</summary>
    public float delayBetweenCycles { get; init; } = 3;

    /// <summary>How the stripe's way is spread over the time of a run.</summary>
    public Func<float, float> ease { get; init; } = Ease.Linear;

    /// <summary>Whether the stripe is only there while it runs.</summary>
    public bool shineTransformOnlyActiveDuringAnimation { get; set; }

    /// <summary>Whether the stripe also runs while the game is paused.</summary>
    public bool useUnscaledTime { get; init; }

    /// <summary>Whether the stripe runs again and again after <see cref="PlayShine"/>, not just once.</summary>
    public bool isLooping { get; init; }

    /// <summary>Whether the stripe begins to run as soon as the component is switched on.</summary>
    public bool autoPlay { get; init; }

    /// <summary>Whether the stripe may run.</summary>
    public bool canPlay { get; private set; } = true;

    /// <summary>Whether <see cref="offset"/> says where the stripe runs, and not <see cref="localXRange"/>.</summary>
    public bool IsLegacyMotion() => localXRange.Approximately(new(LegacyRange));

    /// <summary>Puts the stripe where a run starts.</summary>
    public void ResetPosition() =>
        shine.LocalPosition = shine.LocalPosition with { X = IsLegacyMotion() ? shine.LocalPosition.X - 2 * offset : localXRange.X };

    /// <summary>Lets the stripe run once, unless it runs already.</summary>
    public void Animate()
    {
        if (busy || !canPlay) return;
        shine.Active = true;
        if (!shine.ActiveInScene)
        {
            Log.Error("shine must be active in hierarchy to animate", this);
            return;
        }
        if (!IsLegacyMotion()) ResetPosition();
        busy = true;
        Timeline.Change(() => shine.LocalPosition.X, x => shine.LocalPosition = shine.LocalPosition with { X = x }, IsLegacyMotion() ? offset : localXRange.Y, speed, ease)
            .Then(MoveComplete).Delay(Chance.Float(minDelay, maxDelay)).OwnedBy(this).InRealTime(useUnscaledTime).Play();
    }

    /// <summary>Lets the stripe run: once, or again and again with <see cref="isLooping"/>.</summary>
    public void PlayShine()
    {
        canPlay = true;
        if (!Object.ActiveInScene || busy) return;
        running?.Stop();
        running = Run(Loop());
    }

    /// <summary>Lets the stripe begin no other run; one that has begun goes on to its end.</summary>
    public void StopShine()
    {
        canPlay = false;
        if (shineTransformOnlyActiveDuringAnimation) shine.Active = false;
    }

    /// <summary>Called at the end of a run: puts the stripe back.</summary>
    public void MoveComplete()
    {
        busy = false;
        ResetPosition();
        if (shineTransformOnlyActiveDuringAnimation) shine.Active = false;
    }

    protected override void Enabled()
    {
        if (App.IsDebugBuild && shineTransformOnlyActiveDuringAnimation && Object.IsUnder(shine))
        {
            Log.Error("shineTransformOnlyActiveDuringAnimation cannot be used with the component's own transform or an ancestor of it, " +
                "because the timed routine would be deactivated", this);
            shineTransformOnlyActiveDuringAnimation = false;
        }
        if (shineTransformOnlyActiveDuringAnimation) shine.Active = false;
        ResetPosition();
        canPlay = true;
        if (autoPlay) PlayShine();
    }

    protected override void Disabled()
    {
        Timeline.KillAll(this);
        busy = false;
        if (!IsLegacyMotion()) ResetPosition();
        StopShine();
    }

    IEnumerator<Wait> Loop()
    {
        while (canPlay)
        {
            Animate();
            yield return useUnscaledTime ? Wait.RealSeconds(delayBetweenCycles) : Wait.Seconds(delayBetweenCycles);
            if (!isLooping) yield break;
        }
    }
}
