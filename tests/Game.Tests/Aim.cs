namespace Game.Tests;

/// <summary>How a good player aims: watches how the target turns, and throws where there will be room. To be asked once a frame.</summary>
static class Aim
{
    const float Room = 8, FramesOfFlight = 5;
    static float before, turnBefore;

    /// <summary>Whether a knife waits at its place that will stick if it is thrown now.</summary>
    public static bool IsGood()
    {
        if (GamePlayManager.instance is not { currentCircle: { } circle } game || GameManager.isGameOver) return false;
        var turn = circle.Object.Angle - before;
        var steady = MathF.Abs(turn - turnBefore) < 0.6f;
        (before, turnBefore) = (circle.Object.Angle, turn);
        return steady && game.currentKnife is { isFire: false, Object.LocalPosition.Y: > -0.1f } && circle.Object.Children.All(child =>
            child.Tag != "Knife" || FromBelow(child.LocalPosition, circle.Object.Angle + turn * FramesOfFlight) > Room + 1.5f * MathF.Abs(turn));
    }

    /// <summary>The degrees between a place on the target, turned on, and the lowest point.</summary>
    static float FromBelow(Vector2 way, float turn) =>
        MathF.Abs(MathF.IEEERemainder(float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y)) + turn, 360));
}
