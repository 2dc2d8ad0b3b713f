namespace TovraSDK;

// The player's word counts before points are lost.
public static partial class Auth
{
    /// <summary>Asks the player whether to go on without the points, if they couldn't move.</summary>
    public static async Task<bool> AskUserToConfirmSignInIfNeeded(AccountLinkResult linkResult, CancellationToken cancelToken)
    {
        if (linkResult.Successful) return true;
        if (!linkResult.RequestConfirmation)
        {
            log.Log("account link has failed but user confirmation is not needed");
            return true;
        }
        log.Log("account link has failed; prompting user to confirm account switch");
        var answer = MainThread.Completion<bool>();
        var reason = linkResult.ResponseCode switch
        {
            LimitedLinkResponseCode.TooManyLinksRecently => "Unable to transfer points due to too many recent transfers.",
            LimitedLinkResponseCode.TooMuchCrossover => "Unable to transfer points due to parallel activity with another account.",
            _ => "We were unable to transfer points to this account.",
        };
        new Alert("Error", $"{reason} Do you want to proceed? You will not be able to recover any lost points.", cancelable: true)
            .SetPositiveButton("Yes", () => answer.TrySetResult(true), dismissOnClick: true)
            .SetNegativeButton("No", () => answer.TrySetResult(false), dismissOnClick: true)
            .Show();
        var goesOn = await answer.Task.WaitAsync(cancelToken);
        log.Log($"User response: {(goesOn ? "continue with sign in" : "cancel sign in")}");
        return goesOn;
    }
}
