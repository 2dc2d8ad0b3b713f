namespace TovraSDK;

// The deed itself, and what goes with the account on this device.
public sealed partial class AccountDeletionHandler
{
    const string kDELETE_ACCOUNT_FUNC = "deleteAccount";

    // The numbers by which helpers know what went wrong.
    const int Refused = 17, Unknown = 21, FirstOfCloud = 30;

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
                    ULog.LogEvent("account_deleted");
                    await HandleSuccessfulAccountDeletionAsync(wasLimitedAccount);
                    accountViewAnimator.Fire(NextTrigger);
                    break;
                case DeleteAccountResult.Cancelled:
                    ULog.LogEvent("account_delete_canceled");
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
            _log.Log(e, nameof(OnConfirmDeleteForever));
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
            _log.Log(e, nameof(DeleteAccount));
            return DeleteAccountResult.Failure;
        }
        loading.Active = false;
        _log.LogVerbose($"received {reply}");
        return reply.ToAccountDeleteResult() switch
        {
            DeleteAccountResult.NeedsVerification => await DeleteAccountWithVerification(reply),
            DeleteAccountResult.WrongCodeRetry or DeleteAccountResult.RetriesExhausted =>
                throw new InvalidOperationException($"'{reply.Action}' is unexpected before a code was asked for"),
            var result => result,
        };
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
            _log.Log("canceling all notifications");
            LocalNotifications.CancelAll();
            if (wasLimitedAccount)
            {
                _log.Log("limited account deletion; wiping all luids");
                UserTrackingManager.SetLuid("", replicate: true);
                Auth.DisableAuthFireAndForget();
                new Alert("Account Deleted", "Your guest account has been deleted. Thanks for playing!", cancelable: true)
                    .SetPositiveButton("Quit", AppUtil.ExitGame, dismissOnClick: false).Show();
                return;
            }
            _log.Log("clearing last email used");
            AuthHandler.ClearLastEmailUsed();
            if (!EnvironmentHelper.IsSharedSignInEnabled) return;
            _log.Log("shared sign in enabled; signing out other accounts");
            await SharedSignIn.SignOutOtherAccounts("");
        }
        catch (Exception e)
        {
            _log.Log(e, nameof(HandleSuccessfulAccountDeletionAsync));
        }
    }

    void Abort(int errorCode)
    {
        ULog.LogEvent("account_delete_failed");
        SomethingWentWrongAbort($"Error Code: {errorCode}");
    }

    void SomethingWentWrongAbort(string title) => Alert.SomethingWentWrong(() => Go(CancelTrigger)).SetTitle(title).Show();
}
