namespace TovraSDK;

/// <summary>Leads the player through the end of the account: an explanation, a phrase to type, a last question, and a code where there is an address.</summary>
public sealed partial class AccountDeletionHandler : Component
{
    /// <summary>What the owner of an account types to show that it's no mistake.</summary>
    public const string kUI_DELETE_CHALLENGE = "Delete-my-account";

    /// <summary>What a guest types.</summary>
    public const string kUI_DELETE_CHALLENGE_LIMITED = "Delete-my-data";

    const string NextTrigger = "Next", CancelTrigger = "Cancel", AccountDetailsTrigger = "To Account Details";

    readonly ITovraCustomLogger _log = ULogPrefixer.Get<AccountDeletionHandler>();

    /// <summary>Leads through the pages of the account's screen.</summary>
    public required Animator accountViewAnimator { get; init; }

    /// <summary>Covers the screen while the back end is asked.</summary>
    public required SceneObject loading { get; init; }

    /// <summary>Takes the phrase.</summary>
    public required TextInput deleteChallenge { get; init; }

    /// <summary>Goes on once the phrase is right.</summary>
    public required Button submitDeleteChallenge { get; init; }

    /// <summary>The player has read what is lost.</summary>
    public void OnStartDeleteAccountSequence()
    {
        _log.LogEvent("account_delete_pressed");
        _log.Log("user has started account deletion sequence");
        deleteChallenge.Text = "";
        submitDeleteChallenge.Interactable = false;
        Go(NextTrigger);
    }

    /// <summary>The player types the phrase.</summary>
    public void OnUserChangedChallengeText()
    {
        var phrase = Auth.User.IsStandardAccount ? kUI_DELETE_CHALLENGE : kUI_DELETE_CHALLENGE_LIMITED;
        submitDeleteChallenge.Interactable = Auth.User.IsAuthenticated && deleteChallenge.Text == phrase;
    }

    /// <summary>The player has typed the phrase.</summary>
    public void OnUiChallengeSubmitted()
    {
        _log.Log(nameof(OnUiChallengeSubmitted));
        Go(NextTrigger);
    }

    /// <summary>The player thinks better of it.</summary>
    public void OnCancelDeleteAccount()
    {
        ULog.LogEvent("account_delete_canceled");
        _log.Log("user has canceled delete sequence");
        Go(CancelTrigger);
    }

    /// <summary>The player goes on without the account, as the guest of this device.</summary>
    public async void OnUserAccountClosed()
    {
        SoundEffects.PlayClick();
        var overlay = BlockingOverlay.CreateBlockingOverlay(persistent: false);
        try
        {
            await Auth.User.SwitchToLimitedAccountAsync();
            await UserDataManager.Instance.GetUserRewardConfig(forceUpdate: true);
            accountViewAnimator.Fire(NextTrigger);
        }
        catch (Exception e)
        {
            _log.Log(e, nameof(OnUserAccountClosed));
            UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
            if (!e.IsExit()) Alert.SomethingWentWrong().Show();
        }
        finally
        {
            overlay.SafeDestroy();
        }
    }

    void Go(string trigger)
    {
        accountViewAnimator.Fire(trigger);
        SoundEffects.PlayClick();
    }
}
