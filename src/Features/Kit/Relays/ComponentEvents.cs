namespace TovraSDK;

/// <summary>Tells authored listeners when its object comes and goes, and when the particles on it have ended.</summary>
public sealed class ComponentEvents : Component
{
    /// <summary>How many frames later the listeners are told that the object comes or goes.</summary>
    public int delayFrames { get; init; }

    /// <summary>Whether the listeners aren't told that the object came when it is gone again by then.</summary>
    public bool cancelIfDisabled { get; init; }

    public Signal onEnabled { get; init; } = new();
    public Signal onDisabled { get; init; } = new();
    public Signal onParticlesStopped { get; init; } = new();

    protected override void Created() => Get<ParticleSystem>()?.Ended.Add(onParticlesStopped.Raise);

    protected override void Enabled()
    {
        if (delayFrames <= 0) onEnabled.Raise();
        else if (cancelIfDisabled) Run(Later(onEnabled, delayFrames));
        else CoroutineHost.Start(Later(onEnabled, delayFrames));
    }

    protected override void Disabled()
    {
        if (delayFrames <= 0) onDisabled.Raise();
        else if (App.Running) CoroutineHost.Start(Later(onDisabled, delayFrames));
    }

    static IEnumerator<Wait> Later(Signal signal, int frames)
    {
        for (; frames > 0; frames--) yield return Wait.NextFrame;
        signal.Raise();
    }
}
