namespace Velkard;

/// <summary>A step of a target's turning.</summary>
/// <param name="time">How long the step takes, in seconds.</param>
/// <param name="z">How far the target turns, in degrees, counter-clockwise.</param>
/// <param name="curve">How the turn is spread over the time.</param>
public sealed record RotationVariation(float time, float z, Func<float, float> curve);
