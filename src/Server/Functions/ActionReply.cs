namespace Pelmora.Server;

/// <summary>A reply that tells the app what comes next.</summary>
static class ActionReply
{
    /// <summary>The reply with an action and the address that was sent a code, if one was.</summary>
    public static Fields Of(string action, string verifyEmail = "") => new() { ["action"] = action, ["verifyEmail"] = verifyEmail };
}
