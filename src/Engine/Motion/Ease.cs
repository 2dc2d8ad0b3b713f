namespace Pelmora.Engine;

/// <summary>
/// How a movement spends its time: each function leads from 0 at the start to 1 at the end. "In" has its character at
/// the start, "Out" at the end, "InOut" at both.
/// Wherever one is asked for, any function of that kind will do, such as <see cref="Curve.At"/> of an own curve.
/// </summary>
public static class Ease
{
    /// <summary>Moves at one speed.</summary>
    public static float Linear(float t) => t;

    /// <summary>Starts and ends softly.</summary>
    public static float Smooth(float t) => t * t * (3 - 2 * t);

    /// <summary>Changes the speed gently, by the square of the time.</summary>
    public static float InQuad(float t) => t * t;
    /// <inheritdoc cref="InQuad"/>
    public static float OutQuad(float t) => 1 - InQuad(1 - t);
    /// <inheritdoc cref="InQuad"/>
    public static float InOutQuad(float t) => Both(InQuad, t);

    /// <summary>Changes the speed firmly, by the third power of the time.</summary>
    public static float InCubic(float t) => t * t * t;
    /// <inheritdoc cref="InCubic"/>
    public static float OutCubic(float t) => 1 - InCubic(1 - t);
    /// <inheritdoc cref="InCubic"/>
    public static float InOutCubic(float t) => Both(InCubic, t);

    /// <summary>Changes the speed strongly, by the fourth power of the time.</summary>
    public static float InQuart(float t) => t * t * t * t;
    /// <inheritdoc cref="InQuart"/>
    public static float OutQuart(float t) => 1 - InQuart(1 - t);

    /// <summary>Changes the speed more softly than all others, by a sine.</summary>
    public static float InSine(float t) => t < 1 ? 1 - MathF.Cos(t * MathF.PI / 2) : 1;
    /// <inheritdoc cref="InSine"/>
    public static float InOutSine(float t) => Both(InSine, t);

    /// <summary>Swings a little beyond the start, the end or both.</summary>
    public static float InBack(float t) => t * t * (t + 1.70158f * (t - 1));
    /// <inheritdoc cref="InBack"/>
    public static float OutBack(float t) => 1 - InBack(1 - t);

    /// <summary>Flutters there and back on its way.</summary>
    public static float InFlash(float t) => t * (1 + MathF.Cos((1 - t) * 6 * MathF.PI)) / 2;
    /// <inheritdoc cref="InFlash"/>
    public static float OutFlash(float t) => 1 - InFlash(1 - t);

    static float Both(Func<float, float> half, float t) => t < 0.5f ? half(2 * t) / 2 : 1 - half(2 - 2 * t) / 2;
}
