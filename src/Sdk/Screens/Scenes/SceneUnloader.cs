namespace TovraSDK;

/// <summary>
/// Ends its scene when a message asks for it, and answers with another message once the scene is gone.
/// </summary>
public sealed class SceneUnloader : Component
{
    /// <summary>The message that asks for the end of the scene.</summary>
    public required string On { get; init; }

    /// <summary>The message that tells that the scene is gone.</summary>
    public required string Answer { get; init; }

    protected override void Enabled() => GameEventMessage.Sent += Heard;

    protected override void Disabled() => GameEventMessage.Sent -= Heard;

    void Heard(string message)
    {
        if (message == On) Scenes.Unload(Object.Scene!).Done += () => GameEventMessage.Send(Answer);
    }
}
