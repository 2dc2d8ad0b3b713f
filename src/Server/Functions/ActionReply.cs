namespace Pelmora.Server;

/// <summary>A reply that tells the app what comes next.</summary>
static class ActionReply
{
    /// <summary>The reply with an action and, if a code was sent, the address that got it.</summary>
    public static Fields Of(string action, string? verifyEmail = null)
    {
        Fields reply = new() { ["action"] = action };
        if (verifyEmail is not null) reply["verifyEmail"] = verifyEmail;
        return reply;
    }
}
