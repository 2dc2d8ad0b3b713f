using static TovraSDK.UIController;

namespace TovraSDK;

// The screen is built for whoever plays each time it opens, and left when somebody else does.
public sealed partial class AccountSettings
{
    static readonly string[] triggers = [AccountDetailsTrigger, CancelTrigger, BeginDeleteFlowTrigger, "Next", "To Account Details"];

    Auth.UserSnapshot? _snapshotUser;

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        GoogleAuth.OnCancel += RemoveListeners;
        FacebookAuth.OnCancel += RemoveListeners;
    }

    /// <inheritdoc/>
    protected override void Enabled()
    {
        foreach (var trigger in triggers) accountViewAnimator.Reset(trigger); // One may have come when the screen was gone.
        Open();
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        Auth.IdentityChanged -= OnIdentityChanged;
        UserDataManager.UserRewardConfigUpdated -= Refresh;
        _inSignInFlow = false;
        _onDisableSoundOff = true;
        ToggleEmailSetup(active: false, cancellable: true);
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        GoogleAuth.OnCancel -= RemoveListeners;
        FacebookAuth.OnCancel -= RemoveListeners;
        RemoveListeners();
        CredentialHandler.OnUnlinkComplete -= OnUnlinkComplete;
        base.OnObjectDestroyed();
    }

    async void Open()
    {
        try
        {
            await SetupUI();
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("account settings setup task was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, "AccountSettingsSetupUI");
            await Task.Yield();
            if (IsRunning && SceneChecker.IsDashboardActive) ToDashboard();
        }
    }

    async Task SetupUI()
    {
        if (!Object.ActiveInScene) return;
        _snapshotUser = Auth.User.Snapshot();
        SetupDebugSignOutButton();
        Auth.IdentityChanged += OnIdentityChanged;
        UserDataManager.UserRewardConfigUpdated += Refresh;
        UIController.Instance?.ChangeHideAnimation(View.Account, HideAnimation.ToRight);
        TakeAdapters();
        LayOut(Auth.User);
        if (UserDataManager.Instance.UserRewardConfig is null)
        {
            log.Log("fetching the rewards");
            await UserDataManager.Instance.UpdateUserRewardConfig();
        }
        if (!IsRunning) return;
        if (Auth.User.IsSame(_snapshotUser)) LayOut(await Auth.GetUser());
        else
        {
            log.LogError("the user has changed unexpectedly");
            Alert.SomethingWentWrong().Show();
            ToDashboard();
        }
    }

    void SetupDebugSignOutButton() => signOutDebugButton?.Interactable = Auth.User.IsAuthenticated;

    void OnIdentityChanged(Auth.IProxyUser user)
    {
        SetupDebugSignOutButton();
        if (_inSignInFlow || user.IsSame(_snapshotUser)) return;
        log.Log("User identity changed; exiting account view.");
        VerificationHandler.Instance?.LeaveToOtherPlayer();
        ToDashboard();
    }
}
