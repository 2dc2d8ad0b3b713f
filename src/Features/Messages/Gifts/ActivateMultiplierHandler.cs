/*
 * Activates the multiplier named by a deep link or a page message, and stays under way until the
 * window that shows the outcome is gone. Both HandleAction overloads only pick out the id;
 * ActivateMultiplier spawns the window, closes a visible notification centre and calls the back
 * end meanwhile. HandleResponse then turns the answer's code into a reveal or an alert. Whatever
 * the outcome, the window has to be dismissed in the end, since ActivateMultiplier checks it again
 * and again until it is destroyed or inactive; only an exit skips that wait.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"activateMultiplier": lets points count more for a while, and shows by how much.</summary>
public sealed class ActivateMultiplierHandler : NotificationCenterBaseHandler
{
    /// <summary>
    /// Key names the id in links, in page messages and in the arguments of the call alike, whereas
    /// Function is known to the back end only and differs from ActionName.
    /// </summary>
    const string Function = "applyUniqueMultiplier", Key = "multiplierId";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ActivateMultiplierHandler>();

    /// <summary>What became of a multiplier.</summary>
    public enum ServerResponseCode { Activated, Expired, AlreadyActivated, Unknown }

    /// <summary>By what points are multiplied now, if the back end says so.</summary>
    public readonly record struct MultiplierActivationResult(float? Multiplier);

    /// <summary>Reads the answer.</summary>
    public sealed class ActivateMultiplierResponse : ServerResponse<MultiplierActivationResult, ServerResponseCode>
    {
        public override bool Success => ResponseCode is ServerResponseCode.Activated;

        protected override string ResultCodeKeyName => "action";

        /// <summary>
        /// A missing value gives null, and so does text that isn't a number; "1.5" is read as 1.5
        /// whatever the device's language, and a boxed 2 becomes 2f.
        /// </summary>
        protected override MultiplierActivationResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) => new(data.GetValueOrDefault("multiplierValue") switch
        {
            null => null,
            string text => float.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out var number) ? number : null,
            var number => Convert.ToSingle(number),
        });
    }

    /// <summary>The window in which the multiplier is revealed.</summary>
    public required Template<ActivateMultiplierWindow> windowTemplate { get; init; }

    public override string ActionName => "activateMultiplier";

    public override async Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args)
    {
        if (link.TryGetValue(Key, out var id) && id != "") await ActivateMultiplier(id, (args as NotificationCenterManager.NotificationCenterArgs)?.NotificationCenter);
        else log.LogError($"deep link '{link.LogText}' is not valid for this command");
        return true;
    }

    public override async Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
    {
        if (message.Text(Key) is { } id) await ActivateMultiplier(id, args.NotificationCenter);
        else log.LogError($"missing valid {Key} key");
        return true;
    }

    /// <summary>Starts a multiplier in place of the notification centre, and ends when the player has seen it.</summary>
    public async Task ActivateMultiplier(string multiplierId, NotificationCenterManager? nc)
    {
        ThreadDetect.ThrowIfNotMainThread();
        log.Log($"attempting to activate multiplier with '{multiplierId}'");
        var window = windowTemplate.Spawn();
        try
        {
            // Closing starts before the call is awaited, so the two overlap; a hidden or missing
            // centre counts as closed already.
            var closing = nc.Alive() is { } center && center.IsNotificationCenterVisible() ? center.Close() : Task.CompletedTask;
            var call = CloudFunctions.CallHttpsFunctionAsync<ActivateMultiplierResponse, MultiplierActivationResult, ServerResponseCode>(
                Function, new() { [Key] = multiplierId }, CloudFunctions.Paying);
            // However fast the answer comes, nothing is revealed before the centre has closed.
            await Task.WhenAll(closing, call);
            await HandleResponse(await call, window);
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            log.Log(e, nameof(ActivateMultiplier));
            // A window not yet marked as activated is destroyed by this callback, which ends the
            // wait below.
            Alert.SomethingWentWrong(window.OnDismissAnimationEvent).Show();
        }
        while (window.Alive()?.Object.ActiveInScene == true) await Task.Yield();
    }

    /// <summary>Reveals the multiplier in the window, or says why there is none.</summary>
    public static async Task HandleResponse(IServerResponse<MultiplierActivationResult, ServerResponseCode> response, ActivateMultiplierWindow window)
    {
        switch (response.ResponseCode)
        {
            case ServerResponseCode.Activated:
                log.LogEvent("dl_activated_multiplier", new AnalyticsParameter("source", "msgcenter"));
                // Forced, because rewards fetched before the activation can't reflect it, and the
                // window asks UserDataManager for HasMultiplier before its badge flies.
                var rewards = await UserDataManager.Instance.GetUserRewardConfig(forceUpdate: true);
                // The answer's own number wins: 1.5 there and 2 in the rewards shows 1.5. With
                // neither, the window hides its label. This comes before SetActivationComplete,
                // which starts the reveal.
                window.Multiplier = response.Result.Multiplier ?? rewards?.Multiplier;
                log.Log($"{rewards?.FormattedMultiplier}x multiplier activated for {Auth.User}");
                window.SetActivationComplete();
                break;
            case ServerResponseCode.Expired: Refuse("expired", "This multiplier has expired!"); break;
            case ServerResponseCode.AlreadyActivated: Refuse("already activated", "This multiplier has already been activated!"); break;
            default:
                log.LogError($"couldn't activate multiplier: result '{response.ResponseCode}' not handled");
                Alert.SomethingWentWrong(window.OnDismissAnimationEvent).Show();
                break;
        }

        void Refuse(string why, string message)
        {
            log.LogError($"couldn't activate multiplier: {why}");
            Alert.SomethingWentWrong("Error", message, "Okay", window.OnDismissAnimationEvent).Show();
        }
    }
}
