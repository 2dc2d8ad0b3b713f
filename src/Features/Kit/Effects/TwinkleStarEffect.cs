namespace TovraSDK;

/// <summary>Lets a star grow, fade and turn, over and over.</summary>
public sealed class TwinkleStarEffect : Component
{
    float time, initialAngle;

    /// <summary>The star; by default the image beside this component.</summary>
    public Image? targetImage { get; set; }

    /// <summary>How long the star takes one way, in seconds.</summary>
    public float effectLengthSeconds { get; init; } = 1;

    /// <summary>The star's scale on its way from 0 to 1.</summary>
    public Func<float, float> scaleCurve { get; init; } = static _ => 1;

    /// <summary>How opaque the star is on its way from 0 to 1.</summary>
    public Func<float, float> alphaCurve { get; init; } = static _ => 1;

    /// <summary>How many times the star has turned on its way from 0 to 1.</summary>
    public Func<float, float> rotationCurve { get; init; } = static _ => 0;

    /// <summary>Whether the star goes the same way back; otherwise it starts over.</summary>
    public bool pingPong { get; init; } = true;

    /// <summary>Whether the star also twinkles while the game is paused.</summary>
    public bool useUnscaledTime { get; init; } = true;

    /// <summary>Whether the star begins anywhere on its way, so that several don't twinkle alike.</summary>
    public bool randomizeStart { get; init; }

    protected override void Created()
    {
        targetImage ??= Get<Image>();
        initialAngle = targetImage?.Object.LocalAngle ?? 0;
    }

    protected override void Enabled()
    {
        if (randomizeStart) time = Chance.Float(0, effectLengthSeconds);
        Show();
    }

    protected override void Step()
    {
        time = (time + (useUnscaledTime ? TimeEx.unscaledDeltaTime : Time.Delta)).Repeat(2 * effectLengthSeconds);
        Show();
    }

    void Show()
    {
        if (targetImage.Alive() is not { } star) return;
        var length = effectLengthSeconds;
        var way = pingPong ? length - MathF.Abs(time - length) : time.Repeat(length);
        var progress = length == 0 ? 0 : Math.Clamp(way / length, 0, 1);
        star.Object.LocalScale = new(Math.Clamp(scaleCurve(progress), 0, 1));
        star.Color = Color.White.WithAlpha(Math.Clamp(alphaCurve(progress), 0, 1));
        star.Object.LocalAngle = initialAngle + rotationCurve(progress) * 360;
    }
}
