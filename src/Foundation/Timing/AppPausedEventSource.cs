namespace RizizeZUZ;

/// <summary>Tells a scene that the app pauses and goes on, the latter some frames later if wanted.</summary>
public sealed class AppPausedEventSource : Component
{
    bool waitingForResume;

    /// <summary>Raised for both, with true for a pause.</summary>
    public Signal<bool> OnPauseStateChanged { get; init; } = new();

    /// <summary>Raised when the app pauses.</summary>
    public Signal OnPaused { get; init; } = new();

    /// <summary>Raised when the app goes on.</summary>
    public Signal OnResumed { get; init; } = new();

    /// <summary>At the end of which frame it tells that the app goes on, from 1; 0 tells at once.</summary>
    public int ResumeDelayFrames { get; init; }

    /// <summary>Tells a pause as if the app paused.</summary>
    public void InvokePause() => AppPaused(true);

    /// <summary>Tells that the app goes on as if it did.</summary>
    public void InvokeResume() => AppPaused(false);

    /// <inheritdoc/>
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
        Log.Info((paused ? "pausing " : "resuming ") + Object.Name, Object);
    }
}
