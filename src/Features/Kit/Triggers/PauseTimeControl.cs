namespace TovraSDK;

/// <summary>Lets events pause the game's time. The component is switched on while it does, and holds the pause against others.</summary>
public sealed class PauseTimeControl : Component
{
    float saved = -1;
    bool initialized;

    /// <summary>Whether this component pauses the game's time.</summary>
    public bool IsPaused => Active;

    public void Pause() => SetPaused(true);

    public void Resume() => SetPaused(false);

    /// <summary>Pauses the game's time, or lets it go on as fast as before.</summary>
    public void SetPaused(bool pause)
    {
        initialized = true;
        if (pause == Active) return;
        if (pause)
        {
            saved = Time.Scale > 0 ? Time.Scale : -1;
            Time.Scale = 0;
        }
        else
        {
            if (saved > 0) Time.Scale = saved;
            saved = -1;
        }
        Active = pause;
    }

    protected override void Created()
    {
        if (!initialized) SetPaused(false);
    }

    protected override void LateStep()
    {
        if (Time.Scale.Approximately(0)) return;
        if (saved <= 0 && Time.Scale > 0) saved = Time.Scale;
        Time.Scale = 0;
    }

    protected override void Destroyed() => SetPaused(false);
}
