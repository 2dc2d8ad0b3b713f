namespace TovraSDK;

/// <summary>Shows the clips of other games as soon as they are there. It lies on an object that stays active.</summary>
public sealed class CrossPromotionContainer : Component
{
    CrossPromotionCheck _crossPromotionCheck = null!;
    Routine? waiting;
    bool _waitingToShow;

    /// <summary>What is shown.</summary>
    public required SceneObject container { get; init; }

    /// <summary>Shows the clips when they are ready, or hides them; can be called in every frame.</summary>
    public void Show(bool active)
    {
        if (_waitingToShow == active) return;
        _waitingToShow = active;
        waiting?.Stop();
        waiting = active ? Run(ShowWhenReady()) : null;
        if (!active) container.Active = false;
    }

    protected override void Created()
    {
        _crossPromotionCheck = CrossPromotionCheck.Instance;
        container.Active = false;
    }

    IEnumerator<Wait> ShowWhenReady()
    {
        while (!_crossPromotionCheck.VideosReady || _crossPromotionCheck.VideoList.Count == 0) yield return Wait.NextFrame;
        container.Active = true;
    }
}
