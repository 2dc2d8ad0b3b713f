namespace Game.Tests;

/// <summary>How a patient player aims: only where there is room.</summary>
static class Aim
{
    const float Room = 25;

    /// <summary>Whether a knife waits that would stick if it were thrown now.</summary>
    public static bool IsGood => GamePlayManager.instance is { currentKnife.isFire: false, currentCircle: { } circle } && !GameManager.isGameOver
        && circle.Object.Children.All(child => child.Tag != "Knife" || FromBelow(child.Position - circle.Object.Position) > Room);

    /// <summary>The degrees between a place on the rim and its lowest point.</summary>
    static float FromBelow(Vector2 way) => MathF.Abs(float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y)));
}
