namespace Pelmora.Server;

/// <summary>Deletes the caller's account with all that was kept of it: a guest's at once, another one after a code.</summary>
static class Deletion
{
    static readonly CodeUse use = new("deletion", "It confirms that you want to delete your account.");

    public static Fields Begin(Call call) =>
        call.Caller is { Device: null, Email: { } email } ? Codes.Ask(call, use, email, "tovraEmailVerification") : Delete(call);

    public static Fields Confirm(Call call) => Codes.Refuse(call, use, call.Caller.Email ?? "") ?? Delete(call);

    static Fields Delete(Call call)
    {
        var had = call.Get<Once>();
        call.DeleteCaller();
        // Whoever plays on this device next has had the same gifts, or they would come again and again.
        if (call.Caller.Device is { } device) call.Get<Once>(call.Sql.AddGuest(device)).BeginWith(had);
        return ActionReply.Of("accountDeleted");
    }
}
