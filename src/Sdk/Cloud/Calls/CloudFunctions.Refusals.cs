namespace TovraSDK;

// Replies by which the back end refuses its service to this player.
public static partial class CloudFunctions
{
    const string RefusalKey = "serviceUnavailableCode";

    /// <summary>Goes on only when the reply is no refusal; after a refusal an alert is all that is left.</summary>
    static Task CheckForErrors(CallResult result)
    {
        var reply = (IReadOnlyDictionary<string, object?>?)result.Data;
        if (reply is null || !reply.HasExactKeys(RefusalKey)) return Task.CompletedTask;
        AlertFor(reply[RefusalKey]?.ToString()).SetPositiveButton("Okay", AppUtil.ExitGame, dismissOnClick: true).Show();
        return new TaskCompletionSource().Task;
    }

    static Alert AlertFor(string? code)
    {
        switch (code)
        {
            case "tovrafi/geofencing":
                return new("Access Error", "Unable to access services due to an error.", cancelable: true);
            case "tovrafi/vpn":
                return new("VPN Detected", "Access through VPNs is not allowed. Please disable your VPN and try again.", cancelable: true);
            default:
                log.LogError($"Function error response code: {code} is unhandled! Showing generic error");
                return Alert.SomethingWentWrong();
        }
    }
}
