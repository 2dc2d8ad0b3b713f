namespace TovraSDK;

// How the window closes, and what happens to the changes.
public sealed partial class UserProfileHandler
{
    const string kREGISTER_PROFILE_FUNC = "tovrasdk-registerProfile";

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
            Tell("Please choose one of the images");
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

    static void Refuse(string reason, string message)
    {
        log.LogError(reason);
        Tell(message);
    }
}
