namespace Pelmora.Game;

/// <summary>The ways in which targets turn: seconds, degrees, and how the time is spent. A target begins with the second step.</summary>
static class Turns
{
    static readonly Func<float, float> even = Ease.Linear, soft = Ease.Smooth, start = Ease.InQuad, stop = Ease.OutQuad;

    public static readonly RotationVariation[]
        Slow = [new(4, 360, even)],
        Back = [new(3.6f, -360, even)],
        Steady = [new(2.8f, 360, even)],
        Wave = [new(2.4f, 300, soft), new(2.4f, 240, soft)],
        Turnabout = [new(2, 270, soft), new(1.6f, -150, soft)],
        StopAndGo = [new(1.8f, 270, stop), new(0.5f, 0, even), new(1.8f, 270, start)],
        FastBack = [new(2.2f, -360, even)],
        Sprint = [new(2.6f, 540, soft), new(0.8f, 45, even)],
        Hitch = [new(1.4f, 270, stop), new(0.9f, -180, soft), new(1.4f, 270, start)],
        Ticks = [new(0.7f, 120, stop), new(0.7f, 120, stop), new(0.7f, -90, stop), new(0.7f, 120, stop)],
        Swing = [new(1.5f, 330, soft), new(1.2f, -270, soft)],
        Whirl = [new(1.8f, 450, soft), new(1.2f, -120, soft), new(1.8f, -450, soft)];
}
