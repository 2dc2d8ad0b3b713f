namespace Pelmora.Game;

/// <summary>
/// The ways in which targets turn: seconds, degrees, and how the time is spent. Each has a rhythm that can be learnt within a
/// round or two. A target begins with the second step, which therefore never rests.
/// </summary>
static class Turns
{
    static readonly Func<float, float> even = Ease.Linear, soft = Ease.Smooth, start = Ease.InQuad, stop = Ease.OutQuad,
        breath = part => part - 0.09f * MathF.Sin(part * MathF.Tau), sprint = part => part - 0.14f * MathF.Sin(part * MathF.Tau);

    public static readonly RotationVariation[]
        Steady = [new(3, 360, even)],
        Breath = [new(2.4f, 300, breath)],
        Wave = [new(2.4f, 300, soft), new(2.4f, 240, soft)],
        StopAndGo = [new(0.4f, 0, even), new(1.6f, 210, start), new(1.6f, 210, stop)],
        Turnabout = [new(1.8f, -150, soft), new(2.2f, 300, soft)],
        Stumble = [new(0.9f, -60, soft), new(2.4f, 330, soft)],
        Detour = [new(1.8f, -180, soft), new(2.2f, 270, soft), new(2.2f, 270, soft)],
        Sprint = [new(3.4f, 510, sprint)],
        Swing = [new(2.4f, -360, soft), new(2.4f, 360, soft)];

    /// <summary>The same turn at another pace; below zero, the other way round.</summary>
    public static RotationVariation[] At(this RotationVariation[] turn, float pace) =>
        [.. turn.Select(step => step with { time = step.time / MathF.Abs(pace), z = step.z * MathF.Sign(pace) })];
}
