namespace TovraSDK;

/// <summary>Asks the back end whether this version may still be used, and sends the player to the store when it may not.</summary>
public sealed class UpgradeCheck : Component
{
    const string UpgradeCheckFunc = "requiresUpgrade";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UpgradeCheck>();

    // The answer outlives the screen that asked for it: the next one tells the player.
    static bool shouldBlockUser;

    static UpgradeCheck() => App.OnReset(() => shouldBlockUser = false);

    protected override void Started() => CheckForUpgradeFireAndForget();

    protected override void Step()
    {
        if (!shouldBlockUser) return;
        log.Log($"Application version running {App.Version}. Requires upgrade!");
        BlockUser();
        shouldBlockUser = false;
        Active = false;
    }

    static async void CheckForUpgradeFireAndForget()
    {
        Log.Info("UpgradeCheck.CheckForUpgrade()");
        try
        {
            var result = await CloudFunctions.CallHttpsFunctionAsync(UpgradeCheckFunc, new() { ["appVersion"] = App.Version });
            var reply = result.Values;
            reply.LogIfMissingKeys("UpgradeCheck::CheckForUpgradeAsync: resultData", UpgradeCheckFunc);
            shouldBlockUser = (bool)reply[UpgradeCheckFunc]!;
            Log.Info($"App Requires upgrade? {shouldBlockUser}");
        }
        catch (OperationCanceledException)
        {
            Log.Warning("Upgrade check was cancelled.");
        }
        catch (Exception e)
        {
            Log.Error($"Failed to perform upgrade check. {e.Message}");
        }
    }

    static void BlockUser()
    {
        log.LogWarning("forcing user to upgrade");
        new Alert("Upgrade Required", "Your build is out of date. Please upgrade to the latest version before continuing.", cancelable: true)
            .SetPositiveButton("OK", ShowAppListing).Show();
    }

    static void ShowAppListing()
    {
        Links.Open(GameConfig.RateURL);
        AppUtil.ExitGame();
    }
}
