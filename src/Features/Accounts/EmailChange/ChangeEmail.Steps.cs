namespace TovraSDK;

// The change itself, from the first question to the new sign-in.
public sealed partial class ChangeEmail
{
    /// <summary>Changes the address to the one in the form.</summary>
    public async void ChangeEmailAddressAsync()
    {
        ClearErrors();
        try
        {
            await HandleChangeEmailResponseAsync(emailField.Text, null);
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("user cancelled email change");
        }
        catch (Exception e)
        {
            log.LogError($"error changing email: {e.Message}");
            Alert.SomethingWentWrong().Show();
            Auth.ReloadUser().FireAndForget(); // The address may have changed all the same.
        }
        finally
        {
            if (!IsDestroyed) OnCancel();
        }
    }

    async Task HandleChangeEmailResponseAsync(string desiredEmail, IServerResponse<ChangeEmailResult, ChangeEmailResponseCode>? lastServerResponse)
    {
        if (lastServerResponse is null)
        {
            ToggleLoading(true);
            lastServerResponse = await RequestAsync(new() { ["newEmail"] = desiredEmail });
            ToggleLoading(false);
        }
        switch (lastServerResponse.ResponseCode)
        {
            case ChangeEmailResponseCode.CurrentEmailVerification or ChangeEmailResponseCode.NewEmailVerification:
                var view = VerificationHandler.Instance!;
                var codes = new ChangeEmailVerification(view, desiredEmail, lastServerResponse);
                view.Show(codes);
                await HandleChangeEmailResponseAsync(desiredEmail, await codes.Verification.Task);
                break;
            case ChangeEmailResponseCode.EmailChangedSuccessfully:
                await SignInAgainAsync(desiredEmail, lastServerResponse.Result.AuthToken);
                break;
            case ChangeEmailResponseCode.RetriesExhausted: DisplayError(kTOO_MANY_REQUESTS_ERROR); break;
            case ChangeEmailResponseCode.InvalidEmail: DisplayError(kEMAIL_INVALID_ERROR); break;
            case ChangeEmailResponseCode.EmailAlreadyTaken: DisplayError(kEMAIL_IN_USE_ERROR); break;
            case ChangeEmailResponseCode.Unavailable or ChangeEmailResponseCode.InternalError:
                throw new InvalidOperationException($"server error: {lastServerResponse.ResponseCode}");
            default:
                throw new InvalidOperationException($"unexpected error: {lastServerResponse.ResponseCode}");
        }
    }

    async Task SignInAgainAsync(string desiredEmail, string token)
    {
        ToggleLoading(true);
        CredentialHandler.LastEmailSignedIn = desiredEmail; // The old address leads to no account any more, also when the app ends here.
        log.LogWarning($"User has just changed email to {desiredEmail} and must be signed in again");
        log.Log("signing in with the token that came with the change");
        var user = await Auth.User.SignInWithCustomTokenAsync(token);
        if (!user.IsStandardAccount) throw new InvalidOperationException("user somehow signed in without standard account!");
        log.LogLong($"Successfully signed in as {user.Email} using token");
        await UserDataManager.Instance.UpdateUserRewardConfig();
        await SetupCompleteAsync();
    }

    async Task SetupCompleteAsync()
    {
        var user = await Auth.GetUser();
        ToggleLoading(false);
        CredentialHandler.LastEmailSignedIn = user.Email;
        log.LogEvent("change_email", new AnalyticsParameter("generic_string_param", 0));
        changeEmailContainer.FadeTo(0, 0.12f).Then(changeEmailContainer.SwitchTo(false)).InRealTime().Play();
        new Alert("Email Setup Complete", $"Your Tovra Account email address is now <b>{emailField.Text}</b>!", cancelable: true)
            .SetPositiveButton("Okay!", null, dismissOnClick: true).SetOnDismiss(ToDashboardScreen).Show();
        ToStep(0);
    }
}
