namespace TovraSDK;

// The window in which the player picks an avatar and changes both names.
public sealed partial class UserProfileHandler
{
    const float kMAX_CONFIG_AGE_SECONDS = 30;
    readonly List<UserAvatarHandler> _pickableAvatars = [];
    UserAvatarList.UserAvatar _selectedAvatar;
    bool _initializedEditWindow;

    /// <summary>The window.</summary>
    public required ProfileEditView Window { get; init; }

    /// <summary>Covers the screen while the window is prepared and while changes are saved.</summary>
    public required LoadingOverlay_SO loadingOverlay { get; init; }

    /// <summary>The player wants to change the profile.</summary>
    public async void OpenEditWindowAsync()
    {
        if (!Auth.User.IsAuthenticated)
        {
            Tell("You must be signed in to edit your profile");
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

    async Task InitialEditWindowSetupAsync()
    {
        if (_initializedEditWindow) return;
        try
        {
            using var life = this.DestroyedOrExitedCancellationToken(out var token);
            foreach (var child in Window.categoryListContentRect.Children.Except([Window.topSpaceAndHeader, Window.bottomSpace]).ToArray()) child.Destroy();
            _pickableAvatars.Clear();
            var avatars = await UserAvatarList.Instance.DownloadAvatarsAsync();
            token.ThrowIfCancellationRequested();
            var config = await UserDataManager.Instance.GetUserRewardConfig();
            token.ThrowIfCancellationRequested();
            if (avatars.Count == 0) throw new InvalidOperationException("no avatars are available");
            CreateProfileImageSelectionLists(avatars);
            Window.Show(config?.Profile);
            (Window.topSpaceAndHeader.Place, Window.bottomSpace.Place) = (0, int.MaxValue);
            _initializedEditWindow = true;
        }
        catch (Exception e)
        {
            log.Log(e, "UserProfileHandler/SetupUI");
            _pickableAvatars.Clear();
            if (!IsDestroyed) Alert.SomethingWentWrong().Show();
        }
    }

    void CreateProfileImageSelectionLists(IReadOnlyList<UserAvatarList.UserAvatar> avatars)
    {
        if (_pickableAvatars.Count > 0) return;
        var list = Window.avatarCategoryTemplate.Spawn(Window.categoryListContentRect);
        list.CategoryName = null; // All avatars are in one list, whatever their categories.
        list.Clear();
        list.DragTarget = Window.verticalDragTarget.Object;
        foreach (var avatar in avatars) _pickableAvatars.Add(list.AddPickableEntry(OnPicked, avatar));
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

    static void Tell(string message) => new Alert("Error", message, cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();
}
