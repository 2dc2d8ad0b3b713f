namespace TovraSDK;

/// <summary>Shows the player's public profile in the account, and lets the player change it in a window of its own.</summary>
public sealed partial class UserProfileHandler : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserProfileHandler>();

    /// <summary>Seen while there is a profile to change.</summary>
    public SceneObject[] profileHeaderItems { get; init; } = [];

    /// <summary>Seen while there is none.</summary>
    public SceneObject[] noProfileHeaderItems { get; init; } = [];

    /// <summary>The player's avatar.</summary>
    public required UserAvatarHandler userAvatar { get; init; }

    /// <summary>The name that only this player has.</summary>
    public required Label userNameField { get; init; }

    /// <summary>The name to show.</summary>
    public required Label displayNameField { get; init; }

    /// <summary>Opens the window.</summary>
    public required Button editProfileButton { get; init; }

    static UserRewardConfig? Current => UserDataManager.Instance.UserRewardConfig;

    /// <inheritdoc/>
    protected override void Created() => UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;

    /// <inheritdoc/>
    protected override void Enabled()
    {
        try
        {
            OnUserRewardConfigUpdated(Current);
        }
        catch (Exception e)
        {
            log.Log(e, "UserProfileHandler/OnDashboardSetup");
        }
    }

    /// <inheritdoc/>
    protected override void Destroyed() => UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;

    void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        var canEditProfile = config is not null;
        editProfileButton.Interactable = canEditProfile;
        foreach (var item in profileHeaderItems) item.Active = canEditProfile;
        foreach (var item in noProfileHeaderItems) item.Active = !canEditProfile;
        UpdateAccountScreenAvatar(config);
        if (!Window.IsOpen && _initializedEditWindow) Window.Show(config?.Profile); // An open window keeps what the player types.
    }

    void UpdateAccountScreenAvatar(UserRewardConfig? config)
    {
        var profile = config?.Profile;
        userNameField.Text = profile is { UserName: not "" } ? $"@{profile.UserName}" : "";
        displayNameField.Text = profile?.DisplayName ?? "";
        userAvatar.InitializeFromProfile(profile, setUninitializedSpriteWhileDownloading: true);
    }
}
