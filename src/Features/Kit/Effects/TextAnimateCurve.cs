namespace TovraSDK;

/// <summary>Lets a line of text wave: each letter is lifted by a curve that runs through the text, and leans along it.</summary>
public sealed class TextAnimateCurve : Component
{
    Routine? running;
    float timeOffset;

    /// <summary>The text.</summary>
    public required Label label { get; init; }

    /// <summary>The height of the letters from the left end of the text (0) to the right one (1), in units of the canvas.</summary>
    public required Func<float, float> curve { get; init; }

    /// <summary>Whether the text waves as soon as the component is switched on.</summary>
    public bool playOnEnable { get; init; } = true;

    /// <summary>Whether another text ends the wave.</summary>
    public bool stopOnTextChanged { get; init; } = true;

    /// <summary>How often the curve runs through the text each second, from right to left.</summary>
    public float speed { get; init; } = 1;

    /// <summary>A factor of the curve's height.</summary>
    public float amplitudeMultiplier { get; init; } = 1;

    /// <summary>On how much of a letter's width it leans; 0 keeps all letters upright.</summary>
    public float rotationSmoothFactor { get; init; } = 1;

    /// <summary>How much less the letters lean than the curve does: not at all with 1.</summary>
    public float rotationDampeningFactor { get; init; }

    /// <summary>Whether the text also waves while the game is paused.</summary>
    public bool useUnscaledTime { get; init; }

    /// <summary>Whether the text waves; it also counts as waving after another text has ended that, until it is stopped.</summary>
    public bool Playing
    {
        get => running is not null;
        set
        {
            if (!value) StopPlaying();
            else running ??= Run(Run());
        }
    }

    /// <summary>Ends the wave; the letters stand in line again.</summary>
    public void StopPlaying()
    {
        running?.Stop();
        running = null;
        label.Pose = null;
    }

    /// <summary>How high the curve is at a place of the text, which begins at <paramref name="xMin"/>.</summary>
    public float CalculateHeightOffset(float xPos, float xMin, float lineWidth, float offset) =>
        lineWidth.Approximately(0) ? 0 : curve(((xPos - xMin) / lineWidth + offset) % 1) * amplitudeMultiplier;

    protected override void Enabled() => Playing = playOnEnable;

    protected override void Disabled() => StopPlaying();

    IEnumerator<Wait> Run()
    {
        (timeOffset, label.Pose) = (0, Pose);
        var text = label.Text;
        while (true)
        {
            yield return Wait.NextFrame;
            if (stopOnTextChanged && label.Text != text) break;
            timeOffset = (timeOffset + (useUnscaledTime ? Time.RealDelta : Time.Delta) * speed) % 1;
        }
        label.Pose = null;
    }

    LetterPose Pose(Rect letter, Rect text)
    {
        var (x, half) = (letter.Center.X, letter.Width * rotationSmoothFactor / 2);
        var rise = Height(x + half) - Height(x - half);
        var lean = half == 0 && rise == 0 ? 0 : float.RadiansToDegrees(MathF.Atan2(rise, 2 * half));
        return new(new(0, Height(x)), lean * Math.Clamp(1 - rotationDampeningFactor, 0, 1));

        float Height(float at) => CalculateHeightOffset(at, text.X, text.Width, timeOffset);
    }
}
