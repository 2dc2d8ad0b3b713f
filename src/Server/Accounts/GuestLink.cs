namespace Pelmora.Server;

/// <summary>Moves what the device's guest has earned into the caller's account.</summary>
static class GuestLink
{
    public static Fields Answer(Call call)
    {
        call.RefuseOther(call.Text("uid"));
        var luid = call.Text("luid");
        // Whoever merely knows a guest's name isn't on its device.
        if (call.Sql.FindByDevice(call.Text("tovradeviceguid")) is not { } guest || guest.Uid != luid || luid == call.Caller.Uid) return new() { ["responseCode"] = "FAILED" };

        var earned = call.Get<Player>(guest);
        if (!earned.IsMoved) earned.MovedTo = call.Caller.Uid;
        call.TakeFrom(guest);
        return new()
        {
            ["responseCode"] = earned.MovedTo == call.Caller.Uid ? "SUCCESS" : "ALREADY_USED", // Whoever comes back to the same account is linked to it.
            ["uid"] = call.Caller.Uid,
            ["luid"] = luid,
        };
    }
}
