namespace TovraSDK;

/// <summary>Switches the animator's object off once the state's clip has been played.</summary>
public sealed class DisableSceneObjectAfterAnimationBehaviour : StateBehaviour
{
    /// <summary>Whether that also happens when the state is left just then.</summary>
    public bool disableOnStateExit { get; init; } = true;

    protected override void Stepped(Animator animator, StateInfo state, int layer) => DisableIfPlayedEntirely(animator, state);

    protected override void Left(Animator animator, StateInfo state, int layer)
    {
        if (disableOnStateExit) DisableIfPlayedEntirely(animator, state);
    }

    static void DisableIfPlayedEntirely(Animator animator, StateInfo state)
    {
        if (state.Progress >= 1) animator.Object.Active = false;
    }
}
