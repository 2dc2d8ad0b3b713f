namespace TovraSDK;

// What a sign-in on a web page of the back end needs.
public sealed partial class CredentialHandler
{
    const string kCREATE_CUSTOM_TOKEN_FUNC = "customAuthToken";

    /// <summary>A token with which the page knows who plays. Never to be logged.</summary>
    public static async Task<string> FetchCustomToken()
    {
        var uid = await Auth.User.GetUidAsync();
        if (uid == "") throw new InvalidOperationException("failed to retrieve uid");
        var reply = (await CloudFunctions.CallHttpsFunctionAsync(kCREATE_CUSTOM_TOKEN_FUNC, new() { ["uid"] = uid })).Values;
        if (!reply.CheckHasKeys(missing => Log.LogError($"missing expected keys in result for apple link action: {missing}"), "token"))
            throw new FormatException("missing keys");
        return reply.TextOrEmpty("token") is not "" and var token ? token : throw new FormatException("empty or null token");
    }

    /// <summary>Tells everybody that a web page has let Apple open the account, too.</summary>
    public static async void LinkedAppleUsingWebFireAndForget()
    {
        const string apple = "Apple";
        var user = await Auth.GetUser();
        var uid = await user.GetUidAsync();
        ULog.LogEvent("account_link", "provider", apple);
        Log.LogLong($"Apple creds successfully linked to user: {Describe(user, uid)}");
        LastProviderNameSignedIn = apple;
        OnLinkComplete(apple);
    }
}
