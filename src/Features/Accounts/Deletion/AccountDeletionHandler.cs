namespace TovraSDK;

/// <summary>Leads the player through the end of the account: an explanation, a phrase to type, a last question, and a code where there is an address.</summary>
public sealed class AccountDeletionHandler : Component
{
    /// <summary>What the owner of an account types to show that it's no mistake.</summary>
    public const string kUI_DELETE_CHALLENGE = "Delete-my-account";

    /// <summary>What a guest types.</summary>
    public const string kUI_DELETE_CHALLENGE_LIMITED = "Delete-my-data";

    const string NextTrigger = "Next", CancelTrigger = "Cancel", AccountDetailsTrigger = "To Account Details";
    const string kDELETE_ACCOUNT_FUNC = "deleteAccount";

    // The numbers by which helpers know what went wrong.
    const int Refused = 17, Unknown = 21, FirstOfCloud = 30;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AccountDeletionHandler>();

    /// <summary>Leads through the pages of the account's screen.</summary>
    public required Animator accountViewAnimator { get; init; }

    /// <summary>Covers the screen while the back end is asked.</summary>
    public required SceneObject loading { get; init; }

    /// <summary>Takes the phrase.</summary>
    public required TextInput deleteChallenge { get; init; }

    /// <summary>Goes on once the phrase is right.</summary>
    public required Button submitDeleteChallenge { get; init; }

    /// <summary>Says why the button can't be pressed although there is a phrase.</summary>
    public required Label deleteChallengeError { get; init; }

    /// <summary>The player has read what is lost.</summary>
    public void OnStartDeleteAccountSequence()
    {
        log.LogEvent("account_delete_pressed");
        log.Log("user has started account deletion sequence");
        deleteChallenge.Text = "";
        submitDeleteChallenge.Interactable = false;
        Go(NextTrigger);
    }

    /// <summary>The player types the phrase.</summary>
    public void OnUserChangedChallengeText()
    {
        var phrase = Auth.User.IsStandardAccount ? kUI_DELETE_CHALLENGE : kUI_DELETE_CHALLENGE_LIMITED;
        submitDeleteChallenge.Interactable = Auth.User.IsAuthenticated && deleteChallenge.Text == phrase;
        deleteChallenge.IsWrong = !phrase.StartsWith(deleteChallenge.Text, StringComparison.Ordinal);
        deleteChallengeError.Text = deleteChallenge.IsWrong ? "Type it exactly like that: capital letters count." : "";
    }

    /// <summary>The player has typed the phrase.</summary>
    public void OnUiChallengeSubmitted()
    {
        log.Log(nameof(OnUiChallengeSubmitted));
        Go(NextTrigger);
    }

    /// <summary>The player thinks better of it.</summary>
    public void OnCancelDeleteAccount()
    {
        log.LogEvent("account_delete_canceled");
        log.Log("user has canceled delete sequence");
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
            log.Log(e, nameof(OnUserAccountClosed));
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

    // The deed itself, and what goes with the account on this device.

    /// <summary>The player has answered the last question with yes.</summary>
    public async void OnConfirmDeleteForever()
    {
        try
        {
            var wasLimitedAccount = Auth.User.IsLimitedAccount;
            SoundEffects.PlayClick();
            switch (await DeleteAccount())
            {
                case DeleteAccountResult.Success:
                    log.LogEvent("account_deleted");
                    await HandleSuccessfulAccountDeletionAsync(wasLimitedAccount);
                    accountViewAnimator.Fire(NextTrigger);
                    break;
                case DeleteAccountResult.Cancelled:
                    log.LogEvent("account_delete_canceled");
                    accountViewAnimator.Fire(AccountDetailsTrigger);
                    break;
                default:
                    Abort(Refused);
                    break;
            }
        }
        catch (OperationCanceledException) { }
        catch (Exception e)
        {
            log.Log(e, nameof(OnConfirmDeleteForever));
            Abort(CloudUtil.TryGetCloudException(e, out var failure) ? FirstOfCloud + failure.Code : Unknown);
        }
        finally
        {
            loading.Alive()?.Active = false;
        }
    }

    async Task<DeleteAccountResult> DeleteAccount()
    {
        loading.Active = true;
        ActionRequestResult reply;
        try
        {
            reply = ActionRequestResult.From(await CloudFunctions.CallHttpsFunctionAsync(kDELETE_ACCOUNT_FUNC));
        }
        catch (Exception e)
        {
            log.Log(e, nameof(DeleteAccount));
            return DeleteAccountResult.Failure;
        }
        loading.Active = false;
        log.LogVerbose($"received {reply}");
        switch (reply.ToAccountDeleteResult())
        {
            case DeleteAccountResult.NeedsVerification: return await DeleteAccountWithVerification(reply);
            case DeleteAccountResult.WrongCodeRetry: throw new InvalidOperationException($"'{reply.Action}' is unexpected before a code was asked for");
            case DeleteAccountResult.RetriesExhausted:
                VerificationController.RetriesExhaustedAlert();
                return DeleteAccountResult.Cancelled;
            case var result: return result;
        }
    }

    static Task<DeleteAccountResult> DeleteAccountWithVerification(ActionRequestResult deleteAccountResult)
    {
        var (end, view) = (MainThread.Completion<DeleteAccountResult>(), VerificationHandler.Instance!);
        view.Show(new DeleteAccountVerification(view, deleteAccountResult)
        {
            OnVerified = result => end.TrySetResult(result),
            OnCancelled = () => end.TrySetResult(DeleteAccountResult.Cancelled),
        });
        return end.Task;
    }

    // The account is gone, whatever fails here.
    async Task HandleSuccessfulAccountDeletionAsync(bool wasLimitedAccount)
    {
        try
        {
            log.Log("canceling all notifications");
            LocalNotifications.CancelAll();
            if (wasLimitedAccount)
            {
                log.Log("limited account deletion; wiping all luids");
                UserTrackingManager.SetLuid("", replicate: true);
                Auth.DisableAuthFireAndForget();
                new Alert("Account Deleted", "Your guest account has been deleted. Thanks for playing!", cancelable: true)
                    .SetPositiveButton("Quit", AppUtil.ExitGame, dismissOnClick: false).Show();
                return;
            }
            log.Log("clearing last email used");
            AuthHandler.ClearLastEmailUsed();
            if (!EnvironmentHelper.IsSharedSignInEnabled) return;
            log.Log("shared sign in enabled; signing out other accounts");
            await SharedSignIn.SignOutOtherAccounts("");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleSuccessfulAccountDeletionAsync));
        }
    }

    void Abort(int errorCode)
    {
        log.LogEvent("account_delete_failed");
        SomethingWentWrongAbort($"Error Code: {errorCode}");
    }

    void SomethingWentWrongAbort(string title) => Alert.SomethingWentWrong(() => Go(CancelTrigger)).SetTitle(title).Show();
}
