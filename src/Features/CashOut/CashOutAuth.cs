namespace TovraSDK;

/// <summary>Lets a guest sign in before they cash out; whoever has an account goes straight on.</summary>
public sealed class CashOutAuth : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CashOutAuth>();

    Auth.UserSnapshot? _userSnapshot;
    ICommand? _stopIgnoringIdentityChanges;

    /// <summary>The sign-in panel of this view.</summary>
    public required AuthHandler authHandler { get; init; }

    public required CashOut cashOut { get; init; }
    public required CashOutUI cashOutUI { get; init; }
    public required TovraPointsDashboardDisplay tovraPointsDisplay { get; init; }
    public required CashOutProgressUI progressUi { get; init; }

    /// <summary>Shows the pages at once.</summary>
    public Signal goToCashOut { get; init; } = new();

    /// <summary>Shows the pages in place of the sign-in.</summary>
    public Signal finishedAuthGoToCashOut { get; init; } = new();

    /// <summary>Whether the player came as a guest.</summary>
    public bool IsAuthNeeded { get; set; }

    /// <summary>The view begins to come: offers a guest the account that was used last.</summary>
    public void CashOutWindowOpened()
    {
        if (!Auth.User.IsStandardAccount) authHandler.CheckLastLogin();
    }

    /// <summary>The view has come. After the code of a mail it comes again; the way then goes on where it was.</summary>
    public void InterfaceShown()
    {
        if (_userSnapshot is not null) return;
        var user = Auth.User.Snapshot();
        if (user.UncorrectedUserId == "")
        {
            log.LogError("unexpectedly a guest user; need to wait for limited or standard auth");
            UIController.Instance!.ToDashboard();
            return;
        }
        _userSnapshot = user;
        IsAuthNeeded = Auth.User.IsLimitedAccount;
        if (IsAuthNeeded)
        {
            _stopIgnoringIdentityChanges = cashOutUI.TemporarilyIgnoreIdentityChanges();
            progressUi.authRequired.Raise();
            progressUi.onAccountSetup.Raise();
        }
        else
        {
            progressUi.noAuthRequired.Raise();
            _stopIgnoringIdentityChanges = null;
            goToCashOut.Raise();
            Begin();
        }
    }

    /// <summary>The player has signed in here, and the dashboard is built for them.</summary>
    public void AuthenticatedNewUser()
    {
        if (!IsRunning) return; // The player has left in the meantime.
        if (Auth.User.IsLimitedAccount)
        {
            if (Auth.User.IsSame(_userSnapshot))
            {
                log.Log("same user is authenticated after sign in");
                authHandler.BeginAnew();
                return;
            }
            log.LogWarning("authenticated new user, but they're still limited! back to dash");
            UIController.Instance!.ToDashboard();
            return;
        }
        log.Log("authenticated new standard user");
        _stopIgnoringIdentityChanges?.Execute();
        _stopIgnoringIdentityChanges = null;
        _userSnapshot = Auth.User.Snapshot();
        Begin();
        finishedAuthGoToCashOut.Raise();
    }

    protected override void Enabled() => Auth.IdentityChangedImmediate += OnUserIdentityChanged;

    protected override void Disabled()
    {
        _userSnapshot = null;
        Auth.IdentityChangedImmediate -= OnUserIdentityChanged;
    }

    void Begin()
    {
        cashOutUI.ScreenActive();
        cashOut.RefreshUI();
    }

    void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        if (user.IsStandardAccount) return;
        tovraPointsDisplay.OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
        if (user.IsSame(_userSnapshot)) return;
        log.LogError("user identity changed; booting them out of cash out flow");
        UIController.Instance!.ToDashboard();
    }
}
