namespace TovraSDK;

// Points that are on their way from the guest into an account don't get lost when the app ends meanwhile.
public static partial class Auth
{
    const string GuestToLinkKey = "guestToLink";

    // Who played before the sign-in that is under way, until the points have moved or the player has decided. It outlives the app.
    static string _guestToLink = "";

    static void KeepGuestToLink(string luid)
    {
        if (luid == _guestToLink) return;
        _guestToLink = luid;
        try
        {
            if (luid == "") TovraPreferences.DeleteKeySolo(GuestToLinkKey);
            else TovraPreferences.WriteStringSolo(GuestToLinkKey, luid);
        }
        catch (Exception e)
        {
            log.LogErrorQueued($"failed to save the guest to link: {e.GetType().Name}");
        }
    }

    // Takes up a sign-up that the end of the app broke off. Without an answer it waits for another start; this one must go on.
    static async Task FinishSignUp()
    {
        try { _guestToLink = TovraPreferences.ReadStringSolo(GuestToLinkKey); }
        catch (Exception e) { log.LogErrorQueued($"failed to read the guest to link: {e.GetType().Name}"); }
        if (_guestToLink == "") return;
        if (User.IsLimitedAccount || !UserTrackingManager.IsLuid(_guestToLink)) KeepGuestToLink(""); // It never came to a sign-in, or the file is damaged.
        else if (await AskToLinkInTime() is { } result && !await Settle(result, App.Exit)) await Restore(UserSnapshot.Guest, "", App.Exit);
    }

    static async Task<AccountLinkResult?> AskToLinkInTime()
    {
        using var limit = new CancellationTokenSource(patience, App.Clock);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, App.Exit);
        try
        {
            log.Log("linking the limited account of a sign-up that was broken off");
            var uid = await User.GetUidAsync(ensureSignedIn: false);
            return await Take(await AskToLink(uid, end.Token).WaitAsync(end.Token), uid);
        }
        catch (Exception e) when (!e.IsExit())
        {
            log.LogWarning($"the limited account is linked at another start: {e.Message}");
            return null;
        }
    }

    // Ends the matter; false when the player wants the guest back.
    static async Task<bool> Settle(AccountLinkResult result, CancellationToken exit)
    {
        if (!await AskUserToConfirmSignInIfNeeded(result, exit)) return false;
        exit.ThrowIfCancellationRequested(); // The end of the app is no answer.
        if (result.RequestConfirmation) UserTrackingManager.SetLuid("", replicate: true);
        KeepGuestToLink("");
        return true;
    }
}
