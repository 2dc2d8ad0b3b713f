namespace Pelmora.Server;

/// <summary>Gives the caller another e-mail address, once the old and the new one have confirmed it with a code each.</summary>
static class EmailChange
{
    static readonly CodeUse
        leave = new("old-email", "It confirms that you want another email address."),
        arrive = new("new-email", "It confirms your new email address.");

    public static Fields Answer(Call call)
    {
        if (call.Caller is { Device: not null }) return ActionReply.Of("unavailable");
        if (EmailAddress.Read(call.Text("newEmail")) is not { } wanted) return ActionReply.Of("invalidEmail");
        var (old, hasCode) = (call.Caller.Email, call.Text("code") is not "");
        if (old == wanted) return Changed(call); // It has been done, but the answer got lost.
        if (call.Sql.FindByEmail(wanted) is not null) return ActionReply.Of("emailAlreadyTaken");

        if (hasCode && Codes.IsAskedFor(call, arrive)) return Codes.Refuse(call, arrive, wanted) ?? Change(call, wanted);
        if (old is null) return AskNew();
        return hasCode ? Codes.Refuse(call, leave, old) ?? AskNew() : Codes.Ask(call, leave, old, "tovraEmailChangeVerification");

        Fields AskNew() => Codes.Ask(call, arrive, wanted, "tovraEmailChangeConfirmation");
    }

    static Fields Change(Call call, string email)
    {
        call.Sql.Run($"UPDATE account SET email = {email} WHERE uid = {call.Caller.Uid}");
        return Changed(call);
    }

    static Fields Changed(Call call) => new(ActionReply.Of("emailChangeConfirmed")) { ["authToken"] = SignInToken.For(call) };
}
