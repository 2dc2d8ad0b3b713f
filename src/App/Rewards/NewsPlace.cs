namespace Pelmora.Rewards;

/// <summary>Where news of the run are told: between stages and target, and clear of the popup or the dashboard while the player looks at that.</summary>
sealed class NewsPlace : Component
{
    /// <summary>The middle of the place during the game, from the upper edge of the picture.</summary>
    public const float Middle = -428;

    const float Seconds = 0.2f;

    static readonly Spot playing = new(Middle, 0.76f), besidePopup = new(-1560, 0.9f), dashboard = new(-100, 0.75f);

    Spot now = playing;

    /// <summary>What isn't told beside a popup, nor after a miss.</summary>
    public SceneObject? Praise { get; init; }

    public static SceneObject Build(SceneObject? praise, params SceneObject[] told) => new("News")
    {
        Area = Area.Top(playing.Y, 1, 1), LocalScale = new(playing.Scale),
        Components = [new NewsPlace { Praise = praise }],
        Children = told,
    };

    protected override void Step()
    {
        if (!IsTelling) return;
        var best = SceneChecker.IsDashboardActive ? dashboard : IsOverPopup ? besidePopup : playing;
        Praise?.Alpha = best == besidePopup || GameManager.isGameOver ? 0 : 1;
        if (now == best) return;
        now = best;
        Object.MoveToY(now.Y, Seconds, Ease.OutQuad).At(0, Object.ScaleTo(now.Scale, Seconds)).InRealTime().Play();
    }

    // No news take the pointer, and at their places the game doesn't either.
    bool IsOverPopup => Canvas.At(Canvas.ToPicture(Object, Object.Area!.Bounds.Center)) is not null;

    // By numbers: an enumerator would be left to the garbage collector in every frame.
    bool IsTelling
    {
        get
        {
            for (var i = 0; i < Object.Children.Count; i++)
            {
                var told = Object.Children[i].Children;
                for (var j = 0; j < told.Count; j++)
                {
                    if (told[j].Active) return true;
                }
            }
            return false;
        }
    }

    readonly record struct Spot(float Y, float Scale);
}
