namespace RizizeZUZ;

/// <summary>
/// Lets a frame routine wait until an animator has played its current states to their end, a looping one once. It is over, too,
/// when the animator is gone or inactive.
/// </summary>
/// <param name="animator">The animator.</param>
/// <param name="animationLayerMask">Which of its layers count: bit 0 for the first; by default all.</param>
/// <param name="waitAtLeastOneFrame">Gives the animator the time to enter the state that was just asked for.</param>
/// <param name="onFinished">Called once when it is over.</param>
public sealed class WaitWhileAnimating(Animator animator, int animationLayerMask = -1, bool waitAtLeastOneFrame = true, Action? onFinished = null) : Waitable
{
    /// <summary>The animator.</summary>
    public Animator Animator => animator;

    /// <summary>Which of its layers count.</summary>
    public int AnimationLayerMask => animationLayerMask;

    public override bool KeepWaiting
    {
        get
        {
            if (waitAtLeastOneFrame || IsPlaying())
            {
                waitAtLeastOneFrame = false;
                return true;
            }
            var told = onFinished;
            onFinished = null;
            told?.Invoke();
            return false;
        }
    }

    bool IsPlaying()
    {
        if (animator.Alive()?.Object.ActiveInScene != true) return false;
        for (var layer = 0; layer < animator.Layers.Count; layer++)
        {
            if ((animationLayerMask >> layer & 1) != 0 && animator.IsPlaying(layer)) return true;
        }
        return false;
    }
}
