namespace Velkard;

/// <summary>Keeps a panel that fills the screen clear of what the device covers.</summary>
public sealed class SafeAreaHelper : Component
{
    /// <summary>Fits the panel into the part of the screen that the device leaves free.</summary>
    public void ApplySafeArea()
    {
        var (safe, panel) = (Screen.SafeArea, Object.Area!);
        (panel.AnchorMin, panel.AnchorMax) = (safe.Min / Screen.Size, safe.Max / Screen.Size);
    }
}
