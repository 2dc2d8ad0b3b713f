namespace Velkard;

/// <summary>A step of a target's turning.</summary>
/// <param name="time">How long it takes, in seconds.</param>
/// <param name="z">How far it turns, in degrees, counter-clockwise.</param>
/// <param name="curve">How it spends its time.</param>
public sealed record RotationVariation(float time, float z, Func<float, float> curve);
