namespace TovraSDK;

/// <summary>Stands between two plays.</summary>
public sealed class PlayHandler : Component
{
    static PlayHandler() => App.OnReset(() => (PostAdWatch, OnDismissPopup) = (null, null));

    /// <summary>The way to the next play is free.</summary>
    public static event Action? PostAdWatch;

    /// <summary>The player has closed the popup between two plays.</summary>
    public static event Action? OnDismissPopup;

    /// <summary>Shows the ad between two plays, if there is one.</summary>
    public void ShowAd() => PostAdWatch?.Invoke();

    /// <summary>Closes the popup between two plays.</summary>
    public void DismissPopup() => OnDismissPopup?.Invoke();
}
