namespace Pelmora.Streaks;

/// <summary>The coin of the streak, hovering until it is sent away.</summary>
static class StreakCoin
{
    public const string Picture = "art/streak/coin.png";

    /// <summary>A coin that comes each time it is switched on.</summary>
    public static SceneObject Build(Area area)
    {
        var picture = Icons.Picture("Picture", Picture, Area.Fill());
        var swell = new ScaleOnEventEffect { scaleFactorOnHit = 0.12f, maxScaleFactor = 1.4f, scaleDecayPerSecond = 1.5f };
        var animator = Animator.InRealTime(
            new State("Coming", picture.ScaleTo(1, 0.3f, Ease.OutBack, from: 0)).To("Hovering"),
            new State("Hovering", Turn(picture).At(0, picture.MoveToY(10, 0.6f, Ease.InOutSine).AndBack()).Repeat()).To("Leaving", "Hide"),
            new State("Leaving", picture.ScaleTo(0, 0.25f, Ease.InBack)) { Behaviours = [new DisableSceneObjectAfterAnimationBehaviour()] });
        return new("Streak coin") { Area = area, Components = [swell, animator, new HoveringCoin { scalingHitEffect = swell, coinAnimator = animator }], Children = [picture] };
    }

    // Seen from the side a coin is thin, but never gone.
    static Timeline Turn(SceneObject picture) => picture.ScaleTo(new Vector2(0.12f, 1), 0.3f, Ease.InSine).AndBack().Repeat(2);
}
