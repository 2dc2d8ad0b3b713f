namespace TovraSDK;

// What the screen shows to whom.
public sealed partial class AccountSettings
{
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

    string EmailText { set => Write(emailLabels, value); }

    string PointsText { set => Write(pointLabels, value); }

    void LayOut(Auth.IProxyUser user)
    {
        var isStandard = user.IsStandardAccount;
        signInContainer.Active = !isStandard;
        logOutContainer.Active = true;
        changeEmailIcon.Active = google.Container.Active = facebook.Container.Active = isStandard;
        accountContainer.Active = deleteAccountContainer.Active = user.IsAuthenticated;
        Refresh(UserDataManager.Instance.UserRewardConfig);
        Switch(isStandard ? enabledForStandardAccounts : enabledForLimitedAccounts, true);
        Switch(isStandard ? disabledForStandardAccounts : disabledForLimitedAccounts, false);
        if (!isStandard) return;
        Bind(changeEmailIcon.Get<Button>()!, () => ToggleEmailSetup(active: true, cancellable: true));
        Bind(changeEmailCloseButton, () => ToggleEmailSetup(active: false, cancellable: true));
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

    static void Bind(Button button, Action pressed)
    {
        button.Clicked.Clear();
        button.Clicked.Add(pressed);
    }

    static void Write(Label[] labels, string text)
    {
        foreach (var label in labels) label.Text = text;
    }

    static void Switch(SceneObject[] things, bool on)
    {
        foreach (var thing in things) thing.Active = on;
    }
}
