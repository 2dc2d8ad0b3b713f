namespace Pelmora.Rewards;

/// <summary>
/// How the points of a level are celebrated, from the lowest level of celebration to the highest. <see cref="Coins.LandOn"/> makes a picture the
/// place where coins arrive.
/// </summary>
static class Celebration
{
    public static readonly PointsAnimation.RewardTier[] Tiers =
    [
        new(Coins.Burst(12), Word("Nice!", 126)),
        new(Coins.Burst(20), Word("Great!", 144)),
        new(Coins.Burst(32), Word("Amazing!", 162), Paper),
    ];

    static Template Paper => new(() =>
    {
        var paper = Confetti.Burst(60, (500, 1500), atOnce: true);
        paper.RemovesObject = true;
        return new("Paper") { Area = Area.Top(NewsPlace.Middle, 1, 1), Components = [paper] };
    });

    /// <summary>A word of praise that pops up, rises and is gone.</summary>
    static Template Word(string text, float size) => new(() =>
    {
        var word = (Looks.Number with { Size = size, Color = Looks.Accent, OutlineWidth = 12, Outline = Looks.Ink }).Label(text, Area.Center(1000, 240));
        var rise = word.ScaleTo(1, 0.35f, Ease.OutBack, from: 0.3f).At(0, word.MoveToY(50, 1, Ease.OutCubic, from: -20)).At(0.8f, word.FadeTo(0, 0.2f)).Then(() => word.Destroy());
        word.Add(Animator.InRealTime(new State("Rising", rise)));
        return word;
    });
}
