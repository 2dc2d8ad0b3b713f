/*
 * Turns method calls, such as those an animation clip makes, into signals: each Trigger method
 * raises the one signal that matches its parameter and hands the argument on unchanged.
 */
namespace TovraSDK;

/// <summary>Lets a clip tell authored listeners how far it is.</summary>
public sealed class AnimationEventTrampoline : Component
{
    public Signal onAnimationEventReceived { get; init; } = new();
    public Signal<SceneObject> onAnimationEventReceivedWithSceneObject { get; init; } = new();
    public Signal<Animator> onAnimationEventReceivedWithAnimator { get; init; } = new();
    public Signal<string> onAnimationEventReceivedWithString { get; init; } = new();
    public Signal<bool> onAnimationEventReceivedWithBool { get; init; } = new();

    public void Trigger() => onAnimationEventReceived.Raise();
    /// <summary>
    /// Raises this signal alone; onAnimationEventReceived stays silent, so its listeners hear
    /// nothing of calls that carry a value.
    /// </summary>
    public void TriggerWithSceneObject(SceneObject thing) => onAnimationEventReceivedWithSceneObject.Raise(thing);
    public void TriggerWithAnimator(Animator animator) => onAnimationEventReceivedWithAnimator.Raise(animator);
    public void TriggerWithString(string text) => onAnimationEventReceivedWithString.Raise(text);
    public void TriggerWithBool(bool tf) => onAnimationEventReceivedWithBool.Raise(tf);
}
