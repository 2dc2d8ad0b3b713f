namespace TovraSDK;

/// <summary>Turns its object steadily, or lets it tremble.</summary>
public sealed class RotateImageEffect : Component
{
    float sinceLastJitter, totalJitterTime;

    /// <summary>How the object turns.</summary>
    public enum RotationStyle { Constant, Jitter }

    /// <summary>Whose directions count.</summary>
    public enum Space { Local, World }

    public RotationStyle style { get; init; }

    /// <summary>Whether the object also turns while the game is paused.</summary>
    public bool useUnscaledTime { get; init; }

    public Space coordinateSpace { get; init; }

    /// <summary>How fast the object turns in the steady style, counter-clockwise.</summary>
    public float rotationPerSecondDegrees { get; init; }

    /// <summary>Between which angles the object trembles.</summary>
    public (float Min, float Max) jitterRangeDegrees { get; init; }

    /// <summary>Seconds from one jerk to the next.</summary>
    public float jitterFrequencySeconds { get; init; }

    /// <summary>For how many seconds the object trembles before the component switches itself off; 0 never ends.</summary>
    public float jitterDuration { get; init; }

    /// <summary>How strong the trembling is, by how much of its time has passed; none for all the same.</summary>
    public Func<float, float>? amplitudeCurve { get; init; }

    /// <summary>Raised when the trembling has ended.</summary>
    public Signal onJitterFinished { get; init; } = new();

    /// <summary>Whether the trembling ends by itself.</summary>
    public bool HasJitterDuration() => jitterDuration > 0;

    protected override void Step()
    {
        var delta = useUnscaledTime ? Time.RealDelta : Time.Delta;
        if (style == RotationStyle.Jitter) Jitter(delta);
        else Turn((coordinateSpace == Space.Local ? Object.LocalAngle : Object.Angle) + rotationPerSecondDegrees * delta);
    }

    protected override void Disabled() => sinceLastJitter = totalJitterTime = 0;

    void Jitter(float delta)
    {
        totalJitterTime += delta;
        sinceLastJitter += delta;
        if (sinceLastJitter < jitterFrequencySeconds) return;
        sinceLastJitter = 0;
        var angle = Chance.Float(jitterRangeDegrees.Min, jitterRangeDegrees.Max);
        if (amplitudeCurve is not null && HasJitterDuration()) angle *= amplitudeCurve(Math.Clamp(totalJitterTime / jitterDuration, 0, 1));
        var ends = HasJitterDuration() && totalJitterTime > jitterDuration;
        Turn(ends ? 0 : angle);
        if (!ends) return;
        Active = false;
        onJitterFinished.Raise();
    }

    void Turn(float angle)
    {
        if (coordinateSpace == Space.Local) Object.LocalAngle = angle % 360;
        else Object.Angle = angle % 360;
    }
}
