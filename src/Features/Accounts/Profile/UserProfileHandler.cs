namespace TovraSDK;

/// <summary>Shows the player's public profile in the account, and lets the player pick an avatar and change both names in a window of its own.</summary>
public sealed class UserProfileHandler : Component
{
    const string kREGISTER_PROFILE_FUNC = "tovrasdk-registerProfile";
    const float kMAX_CONFIG_AGE_SECONDS = 30;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserProfileHandler>();

    readonly List<UserAvatarHandler> _pickableAvatars = [];
    UserAvatarList.UserAvatar _selectedAvatar;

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

    /// <summary>The window.</summary>
    public required ProfileEditView Window { get; init; }

    /// <summary>Covers the screen while the window is prepared and while changes are saved.</summary>
    public required LoadingOverlay_SO loadingOverlay { get; init; }

    static UserRewardConfig? Current => UserDataManager.Instance.UserRewardConfig;

    // The list of avatars is made at the first opening, and stays.
    bool _initializedEditWindow => _pickableAvatars.Count > 0;

    /// <summary>The player wants to change the profile.</summary>
    public async void OpenEditWindowAsync()
    {
        if (!Auth.User.IsAuthenticated)
        {
            Alert.Tell("Error", "You must be signed in to edit your profile");
            return;
        }
        if (Window.IsOpen) return;
        using var cover = loadingOverlay.Create();
        SoundEffects.PlayClick();
        try
        {
            await InitialEditWindowSetupAsync().MeasureTime("UserProfile - initial edit window setup");
            if (!_initializedEditWindow || IsDestroyed) return;
            Window.avatarPreview.InitializeFromProfile(Current?.Profile, setUninitializedSpriteWhileDownloading: true);
            await UpdateSelectedAvatarAsync().MeasureTime("UserProfile - update selected avatar");
            Window.IsOpen = true;
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OpenEditWindowAsync));
        }
    }

    /// <summary>The player has picked an avatar.</summary>
    public void OnPicked(UserAvatarHandler picked)
    {
        Select(picked.AvatarInfo);
        Window.avatarPreview.InitializePickable(onPicked: null, picked.AvatarInfo, verticalDragEventsSentHere: null, setUninitializedSprite: false);
    }

    /// <summary>The player leaves the window; unless that is to cancel, the changes are saved first.</summary>
    public async void CloseEditWindowAsync(bool canceling)
    {
        if (!Window.IsOpen) return;
        SoundEffects.PlayClick();
        if (canceling)
        {
            Window.IsOpen = false;
            return;
        }
        if (!_selectedAvatar.IsValid())
        {
            Alert.Tell("Error", "Please choose one of the images");
            return;
        }
        using var cover = loadingOverlay.Create();
        try
        {
            using var life = this.DestroyedOrExitedCancellationToken(out var token);
            if (!await IsChangedAsync(token))
            {
                Window.IsOpen = false;
                return;
            }
            if (!await SaveProfileChangesAsync()) return;
            await UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true);
            token.ThrowIfCancellationRequested();
            UpdateAccountScreenAvatar(Current);
            Window.IsOpen = false;
            SoundEffects.Play(sounds => sounds.uiButton7);
        }
        catch (OperationCanceledException)
        {
            Log.Warning("UserProfileHandler/CloseEditWindow was cancelled");
        }
        catch (Exception e)
        {
            log.Log(e, "UserProfileHandler/CloseEditWindow");
            Alert.SomethingWentWrong(() => Window.IsOpen = false).Show();
        }
    }

    protected override void Created() => UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;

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

    protected override void Destroyed() => UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;

    static void Refuse(string reason, string message)
    {
        log.LogError(reason);
        Alert.Tell("Error", message);
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        var canEditProfile = config is not null;
        editProfileButton.Interactable = canEditProfile;
        profileHeaderItems.SetActive(canEditProfile);
        noProfileHeaderItems.SetActive(!canEditProfile);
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

    async Task InitialEditWindowSetupAsync()
    {
        if (_initializedEditWindow) return;
        try
        {
            using var life = this.DestroyedOrExitedCancellationToken(out var token);
            var avatars = await UserAvatarList.Instance.DownloadAvatarsAsync();
            token.ThrowIfCancellationRequested();
            var config = await UserDataManager.Instance.GetUserRewardConfig();
            token.ThrowIfCancellationRequested();
            if (avatars.Count == 0) throw new InvalidOperationException("no avatars are available");
            Window.Show(config?.Profile);
            CreateProfileImageSelectionLists(avatars);
        }
        catch (Exception e)
        {
            log.Log(e, "UserProfileHandler/SetupUI");
            if (!IsDestroyed) Alert.SomethingWentWrong().Show();
        }
    }

    void CreateProfileImageSelectionLists(IReadOnlyList<UserAvatarList.UserAvatar> avatars)
    {
        if (_initializedEditWindow) return;
        var list = Window.avatarCategoryTemplate.Spawn(Window.categoryListContentRect);
        list.CategoryName = null; // All avatars are in one list, whatever their categories.
        list.Clear();
        list.DragTarget = Window.verticalDragTarget.Object;
        (Window.topSpaceAndHeader.Place, Window.bottomSpace.Place) = (0, int.MaxValue);
        _pickableAvatars.AddRange(avatars.Select(avatar => list.AddPickableEntry(OnPicked, avatar)));
    }

    async Task UpdateSelectedAvatarAsync()
    {
        var config = await UserDataManager.Instance.GetUserRewardConfigCached(kMAX_CONFIG_AGE_SECONDS);
        Select(await UserAvatarList.Instance.GetCurrentAvatarAsync(config));
    }

    void Select(UserAvatarList.UserAvatar avatar)
    {
        _selectedAvatar = avatar;
        foreach (var tile in _pickableAvatars)
        {
            if (tile.AvatarInfo == avatar && avatar.IsValid()) tile.MarkSelected();
            else tile.ClearSelected();
        }
    }

    async Task<bool> IsChangedAsync(CancellationToken token)
    {
        var config = await UserDataManager.Instance.GetUserRewardConfig();
        token.ThrowIfCancellationRequested();
        var current = await UserAvatarList.Instance.GetCurrentAvatarAsync(config);
        token.ThrowIfCancellationRequested();
        return _selectedAvatar != current || Window.HasOtherNames(config?.Profile);
    }

    async Task<bool> SaveProfileChangesAsync()
    {
        try
        {
            log.Log("Saving profile changes");
            var response = await CloudFunctions.CallHttpsFunctionAsync<ProfileUpdateResponse, UserProfile, ResponseCode>(kREGISTER_PROFILE_FUNC, new()
            {
                ["user_name"] = Window.editUserNameField.Text.Trim(),
                ["display_name"] = Window.editDisplayNameField.Text.Trim(),
                ["avatar_hash"] = _selectedAvatar.AvatarHash,
            });
            switch (response.ResponseCode)
            {
                case ResponseCode.Success:
                    log.Log("Profile changes saved successfully");
                    break;
                case ResponseCode.InvalidUsername:
                    Refuse("User name was invalid", "User name is not valid");
                    break;
                case ResponseCode.InvalidDisplayName:
                    Refuse("Display name was invalid", "Display name is not valid");
                    break;
                case ResponseCode.UsernameTaken:
                    Refuse($"User name '{Window.editUserNameField.Text}' was taken", "That user name has already been taken! Please choose a different one.");
                    break;
                default: throw new InvalidOperationException($"unknown response {response.ResponseCode}");
            }
            return response.Success;
        }
        catch (Exception e)
        {
            log.Log(e, nameof(SaveProfileChangesAsync));
            if (App.Running) Alert.SomethingWentWrong().Show();
            return false;
        }
    }

    // What the back end says to a changed profile.

    /// <summary>What became of a changed profile.</summary>
    public enum ResponseCode { InvalidUsername, InvalidDisplayName, UsernameTaken, Success }

    /// <summary>The answer to a changed profile: the profile, or why it isn't taken.</summary>
    public sealed class ProfileUpdateResponse : ServerResponse<UserProfile, ResponseCode>
    {
        public ProfileUpdateResponse()
        {
            AddResponseMapping("INVALID_USERNAME", UserProfileHandler.ResponseCode.InvalidUsername);
            AddResponseMapping("INVALID_DISPLAY_NAME", UserProfileHandler.ResponseCode.InvalidDisplayName);
            AddResponseMapping("USERNAME_TAKEN", UserProfileHandler.ResponseCode.UsernameTaken);
        }

        public override bool Success => ResponseCode == UserProfileHandler.ResponseCode.Success;

        protected override string ResultCodeKeyName => "error_code";

        protected override ResponseCode ParseResponseCode(IReadOnlyDictionary<string, object?> data, string resultCodeKey) =>
            data.ContainsKey(resultCodeKey) ? base.ParseResponseCode(data, resultCodeKey)
            : data.ContainsKey("profile") ? UserProfileHandler.ResponseCode.Success
            : throw new InvalidOperationException("result does not contain 'profile' key as expected");

        protected override UserProfile ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            UserProfile.From(data) ?? throw new InvalidOperationException("failed to parse profile");
    }
}
