/*
 * Leads the player through the dashboard in a fixed order: the notification centre closes, an
 * account that isn't a standard one signs in if asked, then the cash-out or the notification
 * centre opens. Both HandleAction overloads turn their input into a lookup by option name for Run,
 * which parses three options and calls RunSequence. Each step waits for the one before it, and a
 * failed precondition or sign-in ends the sequence early. Run answers true in all these cases, as
 * failures are only logged.
 */
using System.Text.Json.Nodes;
using static TovraSDK.UIController;

namespace TovraSDK;

/// <summary>"launchSequence": leads the player from a page through the dashboard: signs in a guest, then goes to the cash-out or back to the messages. It ends where the player turns back.</summary>
public sealed class LaunchSequence : NotificationCenterBaseHandler
{
    const string Auth = "auth", GoToNc = "goToNc", GoToCashOut = "goToCashOut";

    public override string ActionName => "launchSequence";

    public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args) =>
        Run(key => link.TryGetValue(key, out var value) ? value : null, NotificationCenterManager.Instance);

    /// <summary>
    /// ToString lets an option be a JSON boolean as well as a text: true becomes "true", which
    /// ParseOption can read.
    /// </summary>
    public override Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args) =>
        Run(key => message[key]?.ToString(), args.NotificationCenter);

    /// <summary>Leads the player on, and ends when the last view that it opened is left.</summary>
    /// <param name="logger">Notes how far it comes.</param>
    /// <param name="nc">The notification centre, which closes first.</param>
    /// <param name="auth">Whether a guest signs in.</param>
    /// <param name="openNc">Whether all messages are shown at the end, unless there was a cash-out.</param>
    /// <param name="openCashOut">Whether the cash-out opens.</param>
    public static async Task RunSequence(ICustomLogger logger, NotificationCenterManager? nc, bool auth, bool openNc, bool openCashOut)
    {
        // This must come first: it makes sure that nc and UIController.Instance aren't null, which
        // the next two lines take for granted.
        if (!PreconditionCheck(logger, nc)) return;
        var (views, exit) = (UIController.Instance!, App.Exit);
        await nc!.Close();
        // SignIn runs only if it was asked for and the account isn't a standard one yet; otherwise
        // the sequence goes straight on.
        if (auth && !TovraSDK.Auth.User.IsStandardAccount && !await SignIn(logger, views, exit)) return;
        // The cash-out wins over the messages: with both options true, the notification centre
        // isn't opened again.
        if (openCashOut)
        {
            await CashOutOnce(logger, views, exit);
            return;
        }
        if (openNc)
        {
            logger.Log("going to notification center");
            await nc.NavigateToNotificationCenter(true, false, true);
        }
        logger.Log("finished sequence");
    }

    static async Task<bool> Run(Func<string, string?> option, NotificationCenterManager? nc)
    {
        var logger = ULogPrefixer.Get(nameof(LaunchSequence));
        // This option is required, so a missing or unreadable value stops here, before anything
        // has been closed.
        if (!ParseOption(logger, Auth, isDefaultAllowed: false, option, out var auth))
        {
            logger.LogError("failed to parse launch auth flow option");
            return true;
        }
        // The results can be ignored, because the value is false whenever parsing fails. A missing
        // "goToNc" passes silently and "yes" is logged as an error, but both count as false.
        ParseOption(logger, GoToNc, isDefaultAllowed: true, option, out var openNc);
        ParseOption(logger, GoToCashOut, isDefaultAllowed: true, option, out var openCashOut);
        try
        {
            await RunSequence(logger, nc.Alive(), auth, openNc, openCashOut);
        }
        catch (Exception e)
        {
            logger.Log(e, nameof(LaunchSequence));
        }
        return true;
    }

    /// <summary>
    /// Answers whether the option is acceptable, not whether it was there: a missing one gives
    /// isDefaultAllowed and the value false. Case doesn't matter, so "True" is read as true.
    /// </summary>
    static bool ParseOption(ICustomLogger logger, string name, bool isDefaultAllowed, Func<string, string?> option, out bool value)
    {
        value = false;
        if (option(name) is not { } text)
        {
            if (!isDefaultAllowed) logger.LogError($"missing '{name}' option");
            return isDefaultAllowed;
        }
        if (bool.TryParse(text, out value)) return true;
        logger.LogError($"failed to parse '{name}' option from '{text}'");
        return false;
    }

    static bool PreconditionCheck(ICustomLogger logger, NotificationCenterManager? nc)
    {
        // The first failing check decides the message: without a centre and without a dashboard,
        // only the missing centre is logged.
        var missing = nc is null ? "NotificationCenter is missing"
            : !SceneChecker.IsDashboardActive ? "dashboard is not active"
            : UIController.Instance is null ? "UIController is missing" : null;
        if (missing is not null) logger.LogError(missing);
        return missing is null;
    }

    static async Task<bool> SignIn(ICustomLogger logger, UIController views, CancellationToken exit)
    {
        // The snapshot has to be taken before the view opens, since Visit returns no result and
        // success is judged by comparing the user before and after.
        var before = TovraSDK.Auth.User.Snapshot();
        await Visit(views, View.Auth, exit);
        // Both checks must pass: a change from one limited account to another gets past the first
        // and is refused by the second.
        if (TovraSDK.Auth.User.IsSame(before)) logger.LogWarning($"user is still {before.UncorrectedUserId} so they cancelled the auth flow");
        else if (TovraSDK.Auth.User.IsLimitedAccount) logger.LogWarning("user is still in a limited account after auth flow; cancelling");
        else return true;
        return false;
    }

    static async Task CashOutOnce(ICustomLogger logger, UIController views, CancellationToken exit)
    {
        logger.Log("going to cash out");
        var hasCashedOut = false;
        // Note is attached before the view opens, so that a completion during the visit is seen.
        // The finally block detaches it even if the visit fails; otherwise later cash-outs would
        // still call it.
        CashOut.OnCashoutComplete += Note;
        try
        {
            await Visit(views, View.CashOut, exit);
        }
        finally
        {
            CashOut.OnCashoutComplete -= Note;
        }
        if (!hasCashedOut) logger.LogWarning("user did not complete cash out; cancelling");

        void Note(bool status, CashOut.CashoutPlatform platform)
        {
            hasCashedOut = true;
            logger.Log("user completed cash out");
        }
    }

    /// <summary>Opens a view, and ends when the player leaves it.</summary>
    static Task Visit(UIController views, View view, CancellationToken exit) =>
        views.WaitForViewStateAsync(view, shouldOpen: true, exit, VisibilityState.Hiding, VisibilityState.NotVisible);
}
