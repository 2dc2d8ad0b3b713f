/*
 * Redeems the gift of points named by a deep link or a page message, and shows in a window how the
 * balance grows. RedeemGift closes the notification centre, reads the balance, sends the id
 * through Redeem, reads the balance again after a success, and lets HandleResponse choose between
 * the reveal and an alert. It then waits until the window is destroyed or inactive, and reopens a
 * centre that was visible at the start unless the gift was redeemed. The gift id "test" takes the
 * same way with a made-up answer.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"redeemTovraPointsGift": opens a gift of points, in a window of its own.</summary>
public sealed class RedeemTovraPointGiftHandler : NotificationCenterBaseHandler
{
    /// <summary>
    /// Function is both the action's name in links and messages and the back end's function, so a
    /// change to it affects both sides.
    /// </summary>
    const string Function = "redeemTovraPointsGift", Key = "giftId", GiftForTests = "test";
    const int PointsForTests = 12345;

    static readonly TimeSpan waitForTests = TimeSpan.FromMilliseconds(500);
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<RedeemTovraPointGiftHandler>();

    /// <summary>The window in which the points are revealed.</summary>
    public required Template<RedeemTovraPointGiftWindow> windowTemplate { get; init; }

    public override string ActionName => Function;

    /// <summary>
    /// Ends only when RedeemGift does, so the request counts as running while the window is open.
    /// True is returned for an unusable link too, after the error is logged.
    /// </summary>
    public override async Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args)
    {
        if (link.TryGetValue(Key, out var id) && id != "") await RedeemGift(id, (args as NotificationCenterManager.NotificationCenterArgs)?.NotificationCenter);
        else log.LogError($"deep link '{link.LogText}' is not valid for this command");
        return true;
    }

    public override async Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
    {
        if (message.Text(Key) is { } id) await RedeemGift(id, args.NotificationCenter);
        else log.LogError($"missing valid {Key} key");
        return true;
    }

    /// <summary>Opens a gift, and ends when the player has seen it. The notification centre makes way, and comes back when there was nothing to see.</summary>
    public async Task RedeemGift(string giftId, NotificationCenterManager? nc)
    {
        ThreadDetect.ThrowIfNotMainThread();
        // Noted before Close, which would change the answer.
        var comesBack = nc.Alive()?.IsNotificationCenterVisible() == true;
        // Not awaited yet: the window appears and the redemption starts while the centre is still
        // closing.
        var closing = nc.Alive()?.Close() ?? Task.CompletedTask;
        log.Log($"attempting to redeem gift with '{giftId}'");
        var window = windowTemplate.Spawn();
        try
        {
            // Has to be read before the redemption, or the old balance would already hold the gift
            // and the counter would have nothing to count.
            var previous = await UserDataManager.Instance.GetUserRewardConfig();
            var reply = await Redeem(giftId);
            // Forced, since the balance held from before lacks the gift; a refused gift changes
            // nothing, so no second fetch is made.
            var next = reply.Success ? await UserDataManager.Instance.GetUserRewardConfig(forceUpdate: true) : null;
            HandleResponse(reply, window, previous?.TovraPoints, next?.TovraPoints);
            // Not reached when a call above throws, so a centre that was visible also comes back
            // after an error.
            comesBack &= !reply.Success;
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            log.Log(e, nameof(RedeemGift));
            Alert.SomethingWentWrong(window.CloseAndDestroy).Show();
        }
        while (window.Alive()?.Object.ActiveInScene == true) await Task.Yield();
        if (comesBack && nc.Alive() is { } center)
        {
            log.LogVerbose("reopening nc");
            // The close begun above has to be over before the centre is opened again.
            await closing;
            center.OnNotificationCenterButtonPressed();
        }
        else log.LogVerbose(nc is null ? "redemption wasn't through nc" : "redemption was successful, don't reopen nc");
    }

    /// <summary>Reveals the points in the window, or says why there are none.</summary>
    public static void HandleResponse(IServerResponse<RedeemGiftResult, ServerResponseCode> response, RedeemTovraPointGiftWindow window, int? previousPoints, int? newPoints)
    {
        switch (response.ResponseCode)
        {
            case ServerResponseCode.Redeemed:
                log.LogEvent("redeemed_tovra_pts_gift");
                // The made-up answer leaves the real balance as it was, so a new one is invented:
                // 100 becomes 12445, and an unknown balance gives 24690.
                if (response is SuccessResponse) newPoints = (previousPoints ?? PointsForTests) + PointsForTests;
                window.SetComplete(previousPoints, newPoints, response.Result.Duration);
                break;
            case ServerResponseCode.Expired: Refuse("Your gift has expired!"); break;
            case ServerResponseCode.AlreadyRedeemed: Refuse("You have already redeemed this gift"); break;
            default:
                log.LogError($"unrecognized response: {response.ResponseCode}");
                Alert.SomethingWentWrong(window.CloseAndDestroy).Show();
                break;
        }

        // Closing the window is left to the alert's button, so RedeemGift goes on waiting until
        // the player has read the reason.
        void Refuse(string why)
        {
            log.LogError($"failed to redeem tovra gift: {response.ResponseCode}");
            Alert.SomethingWentWrong("Error", why, "Okay", window.CloseAndDestroy).Show();
        }
    }

    static async Task<IServerResponse<RedeemGiftResult, ServerResponseCode>> Redeem(string giftId)
    {
        if (giftId != GiftForTests)
            return await CloudFunctions.CallHttpsFunctionAsync<RedeemGiftResponse, RedeemGiftResult, ServerResponseCode>(
                Function, new() { [Key] = giftId }, CloudFunctions.Paying);
        log.LogError("faking redeem for testing");
        // An exit cancels the delay, and the exception ends up in the catch of RedeemGift.
        await Task.Delay(waitForTests, App.Clock, App.Exit);
        return new SuccessResponse();
    }

    // What the back end says to a gift.

    /// <summary>What became of a gift.</summary>
    public enum ServerResponseCode { Redeemed, Expired, AlreadyRedeemed }

    /// <summary>What was in a gift.</summary>
    /// <param name="PointsRedeemed">The points.</param>
    /// <param name="Duration">For how many seconds their coins shall fly, if the back end cares.</param>
    public readonly record struct RedeemGiftResult(int PointsRedeemed, float? Duration);

    /// <summary>Reads the answer.</summary>
    public sealed class RedeemGiftResponse : ServerResponse<RedeemGiftResult, ServerResponseCode>
    {
        public override bool Success => ResponseCode is ServerResponseCode.Redeemed;

        protected override string ResultCodeKeyName => "action";

        /// <summary>
        /// Missing points count as 0 and a missing duration stays null, so an answer with only 250
        /// points gives (250, null). Points beyond the range of int throw an OverflowException.
        /// </summary>
        protected override RedeemGiftResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            new(Convert.ToInt32(data.GetValueOrDefault("tovraPoints") ?? 0), data.GetValueOrDefault("duration") is { } seconds ? Convert.ToSingle(seconds) : null);
    }

    /// <summary>The answer to the gift for tests, which nobody is asked for.</summary>
    public sealed class SuccessResponse : IServerResponse<RedeemGiftResult, ServerResponseCode>
    {
        public bool Success => true;

        public ServerResponseCode ResponseCode => ServerResponseCode.Redeemed;

        /// <summary>
        /// HandleResponse takes only the duration from here; the balance shown for the test gift
        /// comes from PointsForTests.
        /// </summary>
        public RedeemGiftResult Result => new(1000, null);
    }
}
