namespace TovraSDK;

// What the player reads when something fails; what isn't known here, the screen tells.
public sealed partial class CredentialHandler
{
    // {0} is the provider.
    static readonly Dictionary<AuthError, (string Title, string Message)> alerts = new()
    {
        [AuthError.Failure] = ("Internal Error", "Something went wrong. Please try again later."),
        [AuthError.EmailInUse] = ("Email Already In Use", "The email registered under your {0} account is already in use by a Tovra account. " +
            "Please use this email to login with Tovra, then link your {0}."),
        [AuthError.CredentialInUse] = ("Account Already Linked!", "This {0} account is already linked to a different Tovra account."),
        [AuthError.TooManyRequests] = ("Hold On!", "You're making too many requests. Please wait a little before trying again."),
        [AuthError.ProviderLinked] = ("Account Already Linked!", "This Tovra account is already linked to a different {0} account."),
    };

    /// <summary>Whether a task has done its work; if not, everybody concerned hears of it.</summary>
    bool HandleTaskCompletion(Task task)
    {
        if (task.IsCanceled) Log.LogWarning("HandleTaskCompletion() => Task canceled.");
        else if (task.Exception is { } failure)
        {
            Log.LogError("HandleTaskCompletion() => the authentication task failed");
            HandleCloudError(failure);
        }
        return task.IsCompletedSuccessfully;
    }

    void HandleCloudError(Exception exception)
    {
        Log.LogLong($"HandleCloudError: {exception}");
        if (CloudUtil.GetCloudException(exception) is not { } failure)
        {
            Log.LogError($"HandleCloudError() => {exception.Message}");
            Alert.SomethingWentWrong().Show();
            OnAuthError0();
            return;
        }
        ULog.LogEvent("auth_error_cloud", "error_code", failure.Code);
        var code = (AuthError)failure.Code;
        Log.LogError($"Error Code: {code}");
        Log.LogError($"Code Number: {failure.Code}");
        try
        {
            Handle(code);
        }
        catch (Exception e)
        {
            Log.Log("CredentialHandler fell out of switch after issuing OnAuthError1 event");
            Log.LogError($"Exception: {e}");
            OnAuthError0();
        }
    }

    void Handle(AuthError code)
    {
        if (alerts.TryGetValue(code, out var alert))
        {
            OnAuthError0();
            new Alert(alert.Title, string.Format(alert.Message, ProviderName), cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();
        }
        else if (code == AuthError.RecentSignInNeeded)
        {
            OnAuthError0();
            Log.LogError("RequiresRecent Login");
        }
        else
        {
            Log.LogError($"Unknown error code: {code}");
            OnAuthError1(code);
        }
    }
}
