namespace TovraSDK;

/// <summary>Opens and closes a window.</summary>
public sealed class WindowDisplay : Component
{
    public SoundEffectsChannel? soundEffectsChannel { get; init; }
    public SceneObject? window { get => field.Alive(); init; }
    public SoundClip? openSound { get; init; }

    /// <summary>Opens the window when it is closed, and closes it when it is open.</summary>
    public void ToggleWindow()
    {
        if (window is null)
        {
            Log.Error("WindowDisplay: window is not set", this);
            return;
        }
        var before = window.ActiveInScene;
        Log.Info($"OnToggleWindowPressed({window.Name}) set to {!before}");
        window.Active = !window.Active;
        if (!before && window.ActiveInScene && openSound is not null) soundEffectsChannel?.PlaySound(openSound);
    }
}
