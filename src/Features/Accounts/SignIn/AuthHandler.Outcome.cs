namespace TovraSDK;

// How it went: a reason for the player, or the way back to the dashboard.
public sealed partial class AuthHandler
{
    const int LongestSetUp = 20; // In seconds.

    bool _isListening;

    /// <summary>Whether a task has done its work; if not, the player reads why.</summary>
    public bool HandleTaskCompletion(Task task)
    {
        if (task.IsCanceled) log.Log("Task canceled.");
        else if (task.Exception is { } failure)
        {
            log.LogError("the task has failed");
            if (CloudUtil.GetCloudException(failure) is { } known) HandleCloudErrorCode((AuthError)known.Code);
            else
            {
                ToggleLoading(false);
                Tell("Oops!", "Something went wrong. Please try again later.", "OK");
            }
        }
        return task.IsCompletedSuccessfully;
    }

    /// <summary>Tells the player why it didn't work.</summary>
    public void HandleCloudErrorCode(AuthError code)
    {
        log.Log($"error code {code}");
        ListenToEvents(false);
        switch (code)
        {
            case AuthError.UserDisabled:
                DisplayErrors(UserDisabledError);
                Tell("Account Closed", UserDisabledError, "OK");
                break;
            case AuthError.OtherCredential:
                if (IsLinkingProvider) log.LogError("a provider is being linked already");
                HandleAccountExistsWithDifferentCredentials();
                break;
            case AuthError.EmailInUse: DisplayErrors(EmailInUseError); break;
            case AuthError.RecentSignInNeeded:
                ToggleLoading(false);
                Tell("Request Timed Out", "Going back to home.", "OK", ToDashboard);
                break;
            case AuthError.InvalidEmail: DisplayErrors(EmailInvalidError); break;
            case AuthError.WrongPassword:
                DisplayError(passwordError, WrongPasswordError);
                PostPasswordSubmit();
                break;
            case AuthError.TooManyRequests: DisplayErrors(TooManyRequestsError); break;
            case AuthError.NoSuchUser: DisplayErrors(UserNotFoundError); break;
            case AuthError.MissingPassword: DisplayError(passwordError, string.Format(RequiredError, "Password")); break;
            default:
                ToggleLoading(false);
                Tell($"Error Code: {(int)code}", "Something went wrong. Please try again later.", "OK", ToDashboard);
                break;
        }
    }

    /// <summary>Begins or ceases to hear how a sign-in goes; meanwhile the app doesn't try to take over a sister app's.</summary>
    public void ListenToEvents(bool active)
    {
        // Also before it begins: a second round must not make it hear everything twice.
        CredentialHandler.OnAuthError0 -= ProviderAuthError;
        CredentialHandler.OnAuthError1 -= HandleCloudErrorCode;
        CredentialHandler.OnAuthComplete -= ProviderAuthComplete;
        CredentialHandler.OnLinkComplete -= LinkComplete;
        FacebookAuth.OnCancel -= ProviderAuthError;
        GoogleAuth.OnCancel -= ProviderAuthError;
        AppleAuth.OnCancel -= ProviderAuthError;
        if (active)
        {
            CredentialHandler.OnAuthError0 += ProviderAuthError;
            CredentialHandler.OnAuthError1 += HandleCloudErrorCode;
            CredentialHandler.OnAuthComplete += ProviderAuthComplete;
            CredentialHandler.OnLinkComplete += LinkComplete;
            FacebookAuth.OnCancel += ProviderAuthError;
            GoogleAuth.OnCancel += ProviderAuthError;
            AppleAuth.OnCancel += ProviderAuthError;
        }
        _isListening = active;
        SharedSignIn.EnableAttemptOnAppFocus(!active);
    }

    void ProviderAuthError()
    {
        ToggleLoading(false);
        ListenToEvents(false);
    }

    async void ProviderAuthComplete(string uid)
    {
        if (IsLinkingProvider)
        {
            IsLinkingProvider = false;
            return;
        }
        ListenToEvents(false);
        // When somebody else plays now, the screen waits for the dashboard: see below.
        if (!Auth.User.IsSame(_initiallyAuthedUser) || !loading.ActiveInScene) return;
        log.LogWarning("the same user as before has signed in");
        using var life = this.DestroyedOrExitedCancellationTokenSource(out var source);
        try
        {
            await Task.WhenAll(UserDataManager.Instance.UpdateUserRewardConfig(), UserDataManager.Instance.UpdateUserCashoutConfig()).WaitAsync(source.Token);
            ToggleLoading(false);
        }
        catch (OperationCanceledException) when (source.IsCancellationRequested)
        {
            log.LogWarning("the refresh was cancelled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(ProviderAuthComplete));
            ToDashboard();
        }
    }

    async void UserIdentityChanged(Auth.IProxyUser user)
    {
        log.Log("somebody else plays; waiting for the dashboard");
        using var life = this.DestroyedOrExitedCancellationTokenSource(out var source);
        try
        {
            await DashboardManager.WaitForUIConfiguredAsync(source, TimeSpan.FromSeconds(LongestSetUp));
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("the wait for the dashboard was cancelled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(UserIdentityChanged));
            Alert.SomethingWentWrong().Show();
            UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
        }
        if (App.Running) newUserRewardConfigFetched.Raise();
    }
}
