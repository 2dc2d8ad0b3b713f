namespace RizizeZUZ;

/// <summary>Questions about animators.</summary>
public static class AnimatorExtensions
{
    /// <summary>Whether the current state of a layer hasn't come to its end; a loop comes to it once.</summary>
    public static bool IsPlaying(this Animator? animator, int animationLayer = 0) => animator.Alive()?.Progress(animationLayer) < 1;

    /// <summary><see cref="WaitWhileAnimating"/> as a task.</summary>
    public static Task WaitForAnimationAsync(this Animator animator, int animationLayerMask = -1, bool waitAtLeastOneFrame = true) =>
        new WaitWhileAnimating(animator, animationLayerMask, waitAtLeastOneFrame).AsTaskAsync();
}
