namespace RizizeZUZ;

/// <summary>Tells a scene that the app pauses and goes on, the latter some frames later if wanted.</summary>
public sealed class AppPausedEventSource : Component
{
    bool waitingForResume;

    /// <summary>Raised when the app pauses (true) and when it goes on (false).</summary>
    public Signal<bool> OnPauseStateChanged { get; init; } = new();

    /// <summary>Raised when the app pauses.</summary>
    public Signal OnPaused { get; init; } = new();

    /// <summary>Raised when the app goes on.</summary>
    public Signal OnResumed { get; init; } = new();

    /// <summary>At the end of which frame, from 1, the scene is told that the app goes on; 0 tells it at once.</summary>
    public int ResumeDelayFrames { get; init; }

    /// <summary>Tells the scene of a pause, though the app goes on.</summary>
    public void InvokePause() => AppPaused(true);

    /// <summary>Tells the scene that the app goes on, though it didn't pause.</summary>
    public void InvokeResume() => AppPaused(false);

    protected override void AppPaused(bool paused)
    {
        waitingForResume = !paused && ResumeDelayFrames != 0;
        if (waitingForResume) CoroutineHost.Start(ResumeLater());
        else Announce(paused);
    }

    IEnumerator<Wait> ResumeLater()
    {
        for (var i = 0; i < ResumeDelayFrames && waitingForResume && !IsDestroyed; i++) yield return Wait.EndOfFrame;
        if (!waitingForResume || IsDestroyed)
        {
            Log.Error("delayed resume cancelled");
            yield break;
        }
        waitingForResume = false;
        Announce(paused: false);
    }

    void Announce(bool paused)
    {
        OnPauseStateChanged.Raise(paused);
        (paused ? OnPaused : OnResumed).Raise();
        Log.Info((paused ? "pausing " : "resuming ") + Object.Name);
    }
}
