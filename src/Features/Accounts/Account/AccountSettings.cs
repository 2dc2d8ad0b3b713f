using static TovraSDK.UIController;

namespace TovraSDK;

/// <summary>
/// The account's screen: who plays and with how many points, the ways into the account, and those to all that can be changed about it. It
/// is built for whoever plays each time it opens, and left when somebody else does.
/// </summary>
public sealed class AccountSettings : SingleInstance<AccountSettings>
{
    const string AccountDetailsTrigger = "Account Details", CancelTrigger = "Cancel", BeginDeleteFlowTrigger = "Begin Delete Flow";

    static readonly string[] triggers = [AccountDetailsTrigger, CancelTrigger, BeginDeleteFlowTrigger, "Next", "To Account Details"];
    static readonly TimeSpan dashboardLimit = TimeSpan.FromSeconds(15);
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AccountSettings>();

    readonly ProviderLinks links;
    Auth.UserSnapshot? _snapshotUser;
    bool _inSignInFlow;

    public AccountSettings() => links = new(CheckLinkedProviders);

    /// <summary>Leads through the pages of the screen.</summary>
    public required Animator accountViewAnimator { get; init; }

    /// <summary>The template of what covers the screen while the player is signed out.</summary>
    public required Template loadingOverlay { get; init; }

    /// <summary>What is for those only who have somebody's data here; guests have, too.</summary>
    public required SceneObject accountContainer { get; init; }

    /// <summary>Leads guests to the sign-in.</summary>
    public required SceneObject signInContainer { get; init; }

    /// <summary>Holds the way out of the account.</summary>
    public required SceneObject logOutContainer { get; init; }

    /// <summary>Leads to the end of the account.</summary>
    public required SceneObject deleteAccountContainer { get; init; }

    /// <summary>Show the e-mail address.</summary>
    public required Label[] emailLabels { get; init; }

    /// <summary>Show the balance.</summary>
    public required Label[] pointLabels { get; init; }

    /// <summary>Seen by the owners of an account.</summary>
    public SceneObject[] enabledForStandardAccounts { get; init; } = [];

    /// <summary>Not seen by the owners of an account.</summary>
    public SceneObject[] disabledForStandardAccounts { get; init; } = [];

    /// <summary>Seen by guests.</summary>
    public SceneObject[] enabledForLimitedAccounts { get; init; } = [];

    /// <summary>Not seen by guests.</summary>
    public SceneObject[] disabledForLimitedAccounts { get; init; } = [];

    public required ProviderRow google { get; init; }
    public required ProviderRow facebook { get; init; }
    public required ProviderRow apple { get; init; }

    /// <summary>The look of a service's button once it is connected.</summary>
    public required BoxStyle connected { get; init; }

    /// <summary>The look of a service's button until it is connected.</summary>
    public required BoxStyle notConnected { get; init; }

    /// <summary>Signs in with Apple, where that is possible.</summary>
    public ExternalAuth? _aAuth { get; set; }

    /// <summary>Begins the change of the address; seen by who has one.</summary>
    public required SceneObject changeEmailIcon { get; init; }

    /// <summary>Changes the address.</summary>
    public required ChangeEmail changeEmailScript { get; init; }

    /// <summary>The form for a new address.</summary>
    public required SceneObject changeEmailContainer { get; init; }

    /// <summary>Takes the new address.</summary>
    public required TextInput changeEmailInputField { get; init; }

    /// <summary>Says what is wrong with the new address.</summary>
    public required Label changeEmailErrorText { get; init; }

    /// <summary>Closes the form.</summary>
    public required Button changeEmailCloseButton { get; init; }

    /// <summary>Signs out whoever is signed in, guests too; for developers.</summary>
    public Button? signOutDebugButton { get; set; }

    static ExternalAuth? _gAuth => CredentialHandler.Instance?.GoogleAuth;

    static ExternalAuth? _fAuth => CredentialHandler.Instance?.FacebookAuth;

    string EmailText { set => Write(emailLabels, value); }

    string PointsText { set => Write(pointLabels, value); }

    /// <summary>Signs the player out, who goes on as the guest of this device.</summary>
    public async void OnSignOutButtonPressed()
    {
        _inSignInFlow = true;
        var overlay = loadingOverlay.Spawn();
        try
        {
            using var life = this.DestroyedOrExitedCancellationTokenSource(out var cancel);
            await Auth.User.SignOutAsync();
            var configured = DashboardManager.WaitForUIConfiguredAsync(cancel, dashboardLimit);
            DashboardManager.Instance!.RefreshUI(updateUrc: true);
            await configured;
            ToDashboard();
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            Alert.SomethingWentWrong(ToDashboard).Show();
            log.Log(e, nameof(OnSignOutButtonPressed));
            UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
        }
        finally
        {
            _inSignInFlow = false;
            overlay.SafeDestroy();
        }
    }

    /// <summary>Leads to the sign-in.</summary>
    public void OnAuthButtonPressed()
    {
        SoundEffects.PlayClick();
        UIController.Instance?.PrepareTurn(View.Account, HideAnimation.None, View.Auth, ShowAnimation.FromRight).ToAuth();
    }

    /// <summary>Leads to the dashboard.</summary>
    public void ToDashboard()
    {
        SoundEffects.PlayClick();
        if (UIController.Instance is { } views) views.PrepareTurn(View.Account, HideAnimation.ToRight, View.Dashboard, ShowAnimation.FromLeft).ToDashboard();
        else log.LogError("UIController not in scene");
    }

    /// <summary>Opens the help centre.</summary>
    public void OnHelpCenterClicked() => Browse(browser => browser.OnSupportButtonClicked());

    /// <summary>Opens the terms.</summary>
    public void OnTermsClicked() => Browse(browser => browser.OnDashboardTermsButtonClicked());

    /// <summary>Turns to the details of the account.</summary>
    public void OnAccountDetailsClicked() => Turn(AccountDetailsTrigger);

    /// <summary>Turns back.</summary>
    public void OnBackClicked() => Turn(CancelTrigger);

    /// <summary>Turns to the end of the account.</summary>
    public void OnPermanentlyDeleteAccountClicked() => Turn(BeginDeleteFlowTrigger);

    /// <summary>Shows all pages from their beginning.</summary>
    public void OnViewBecameVisible()
    {
        foreach (var view in accountViewAnimator.Object.GetAllInChildren<ScrollView>(inactiveToo: true)) view.Value = new(0, 1);
    }

    /// <summary>Opens or closes the form for a new address.</summary>
    /// <param name="active">Whether it opens.</param>
    /// <param name="cancellable">Whether the player may leave it without a new address.</param>
    public void ToggleEmailSetup(bool active, bool cancellable)
    {
        SoundEffects.PlayClick();
        if (active) changeEmailInputField.Text = changeEmailErrorText.Text = "";
        changeEmailScript.ToggleCancellable(cancellable);
        changeEmailCloseButton.Object.Active = cancellable;
        changeEmailContainer.Active = active;
    }

    public void LinkFB() => links.Link(_fAuth);

    public void LinkGoogle() => links.Link(_gAuth);

    public void LinkApple() => links.Link(_aAuth);

    public void ConfirmUnlinkFb() => ProviderLinks.ConfirmUnlink("Facebook", UnlinkFB);

    public void ConfirmUnlinkGoogle() => ProviderLinks.ConfirmUnlink("Google", UnlinkGoogle);

    public void ConfirmUnlinkApple() => ProviderLinks.ConfirmUnlink("Apple", UnlinkApple);

    protected override void Enabled()
    {
        foreach (var trigger in triggers) accountViewAnimator.Reset(trigger); // One may have come when the screen was gone.
        Open();
    }

    protected override void Disabled()
    {
        Auth.IdentityChanged -= OnIdentityChanged;
        UserDataManager.UserRewardConfigUpdated -= Refresh;
        changeEmailContainer.Active = false;
    }

    protected override void OnObjectDestroyed()
    {
        links.RemoveListeners();
        base.OnObjectDestroyed();
    }

    static void Browse(Action<WebpageBrowser> open)
    {
        if (WebpageBrowser.Instance is { } browser) open(browser);
        else log.LogError("no browser in scene");
    }

    static void Write(Label[] labels, string text)
    {
        foreach (var label in labels) label.Text = text;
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

    void LayOut(Auth.IProxyUser user)
    {
        var isStandard = user.IsStandardAccount;
        signInContainer.Active = !isStandard;
        logOutContainer.Active = true;
        changeEmailIcon.Active = google.Container.Active = facebook.Container.Active = isStandard;
        accountContainer.Active = deleteAccountContainer.Active = user.IsAuthenticated;
        Refresh(UserDataManager.Instance.UserRewardConfig);
        (isStandard ? enabledForStandardAccounts : enabledForLimitedAccounts).SetActive(true);
        (isStandard ? disabledForStandardAccounts : disabledForLimitedAccounts).SetActive(false);
        if (!isStandard) return;
        changeEmailIcon.Get<Button>()!.Clicked.Replace(() => ToggleEmailSetup(active: true, cancellable: true));
        changeEmailCloseButton.Clicked.Replace(() => ToggleEmailSetup(active: false, cancellable: true));
        CheckLinkedProviders();
    }

    // The rewards are also fetched after a change of the address.
    void Refresh(UserRewardConfig? config)
    {
        EmailText = !Auth.User.IsStandardAccount ? "Guest" : Auth.User.Email is "" ? "N/A" : Auth.User.Email;
        UpdatePointsText(config);
    }

    void UpdatePointsText(UserRewardConfig? config) =>
        PointsText = $"{(config is null ? "??" : Formatting.FormatTovraPoints(config.TovraPoints))} Points";

    void SetupDebugSignOutButton() => signOutDebugButton?.Interactable = Auth.User.IsAuthenticated;

    void OnIdentityChanged(Auth.IProxyUser user)
    {
        SetupDebugSignOutButton();
        if (_inSignInFlow || user.IsSame(_snapshotUser)) return;
        log.Log("User identity changed; exiting account view.");
        VerificationHandler.Instance?.LeaveToOtherPlayer();
        ToDashboard();
    }

    void Turn(string trigger)
    {
        SoundEffects.PlayClick();
        accountViewAnimator.Fire(trigger);
    }

    // The other services with which the account can be opened.

    void CheckLinkedProviders()
    {
        if (IsDestroyed) return; // An alert outlasts the screen.
        var ways = Auth.User.ProviderData.Select(provider => provider.ProviderId).ToHashSet();
        log.LogVerbose($"ways into the account: {string.Join(", ", ways)}");
        Show(facebook, ways.Contains("facebook.com"), LinkFB, ConfirmUnlinkFb);
        Show(google, ways.Contains("google.com"), LinkGoogle, ConfirmUnlinkGoogle);
        Show(apple, ways.Contains("apple.com"), LinkApple, ConfirmUnlinkApple);
    }

    void Show(ProviderRow row, bool isLinked, Action link, Action unlink) =>
        row.Show(isLinked, isLinked ? connected : notConnected, isLinked ? unlink : link);

    void UnlinkFB() => links.Unlink(_fAuth);

    void UnlinkGoogle() => links.Unlink(_gAuth);

    void UnlinkApple() => links.Unlink(_aAuth);
}
