namespace TovraSDK;

// What the buttons of the window do, and the one that leads to it.
public sealed partial class NotificationCenterManager
{
    bool redirectToDashboard;

    /// <summary>Whether the back button can be pressed.</summary>
    public bool GoBackButtonInteractable
    {
        get => goBackButton?.Interactable == true;
        set
        {
            goBackButton?.Interactable = value;
            console.Log($"GoBackButton interactable: {value}");
        }
    }

    /// <summary>Shows or hides the back button.</summary>
    public void SetBackButtonVisibility(bool visible) => goBackButton?.Object.Active = visible;

    /// <summary>Sets whether the back button leads to all messages when there is no page to go back to.</summary>
    public void SetBackButtonPath(bool toDashboard)
    {
        if (goBackButton is not null) redirectToDashboard = toDashboard;
    }

    /// <summary>The player wants to see all messages.</summary>
    public async void OnNotificationCenterButtonPressed()
    {
        SoundEffects.PlayClick();
        CrashReportCustomKeys.Set(StateKey, "open");
        NotificationCenterButtonInteractable = false;
        try
        {
            await NavigateToNotificationCenter(true, false, true);
            if (!IsDestroyed) await notificationCenterOverlayAnimator.WaitForAnimationAsync();
        }
        finally
        {
            if (!IsDestroyed) NotificationCenterButtonInteractable = true;
        }
    }

    /// <summary>The player has seen enough.</summary>
    public async void OnCloseNotificationCenterButtonPressed()
    {
        SoundEffects.PlayClick();
        NotificationCenterButtonInteractable = closeButton.Interactable = false;
        try
        {
            await Close();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnCloseNotificationCenterButtonPressed));
        }
        finally
        {
            closeButton.Interactable = true;
            if (!IsDestroyed) NotificationCenterButtonInteractable = true;
            redirectToDashboard = false;
            CrashReportCustomKeys.Unset(StateKey);
        }
    }

    /// <summary>The player wants to see the page before.</summary>
    public async void OnBackButtonPressed()
    {
        GoBackButtonInteractable = false;
        SoundEffects.PlayClick();
        CrashReportCustomKeys.Set(StateKey, "back_button_pressed");
        try
        {
            if (webView.CanGoBack())
            {
                log.LogVerbose("going back");
                await webView.GoBackAsync();
                SetBackButtonVisibility(webView.CanGoBack());
            }
            else
            {
                log.LogError("go back button visible, but can't go back");
                SetBackButtonVisibility(false);
                if (redirectToDashboard) OnNotificationCenterButtonPressed();
            }
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnBackButtonPressed));
        }
        finally
        {
            GoBackButtonInteractable = true;
            redirectToDashboard = false;
        }
    }
}
