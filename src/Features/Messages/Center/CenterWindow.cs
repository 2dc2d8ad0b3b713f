namespace TovraSDK;

/// <summary>How the window of the notification centre comes and goes. Whatever opens or closes it ends what was opening it.</summary>
sealed class CenterWindow(Animator slide, SceneObject window, SceneObject header, SceneObject popupCloseButton)
{
    const string Visible = "Visible", VisibleInstant = "VisibleInstant";

    int visits;
    Action layOut = delegate { };

    /// <summary>Whether the window is open, or on its way in or out.</summary>
    public bool IsVisible => slide is { IsDestroyed: false, Object.ActiveInScene: true };

    /// <summary>Whether the window is on its way out.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>Lets the window come, and answers which visit this is.</summary>
    public int Open(bool instantly)
    {
        IsClosing = false;
        layOut();
        slide.Set(Visible, true);
        if (instantly && !IsVisible) slide.Fire(VisibleInstant);
        slide.Object.Active = true;
        return ++visits;
    }

    /// <summary>Whether the window was closed or opened again since a visit began.</summary>
    public bool IsOver(int visit) => visit != visits || !IsVisible;

    /// <summary>Ends the visit, and answers which closing this is, for <see cref="CloseAsync"/>.</summary>
    public int EndVisit()
    {
        IsClosing = IsVisible;
        return ++visits;
    }

    /// <summary>Lets the window go, and answers whether it is gone: it may have been opened again.</summary>
    public async Task<bool> CloseAsync(int closing)
    {
        if (IsClosing)
        {
            slide.Set(Visible, false);
            await WaitForAnimationAsync();
            if (slide.IsDestroyed || closing != visits) return false;
            slide.Object.Active = false;
        }
        IsClosing = false;
        layOut();
        return true;
    }

    /// <summary>Ends when the window has come or gone.</summary>
    public Task WaitForAnimationAsync() => slide.WaitForAnimationAsync();

    /// <summary>Sets the size of the window and how it can be closed. One that is closing keeps its looks until it is gone.</summary>
    public void LayOut(Vector2 scale, bool showHeader, bool showPopupCloseButton)
    {
        layOut = () =>
        {
            window.LocalScale = scale;
            header.Active = showHeader;
            popupCloseButton.Active = showPopupCloseButton;
        };
        if (!IsClosing) layOut();
    }
}
