namespace Pelmora.Server;

/// <summary>Gives a device its guest account: the same one every time, a new one the first time.</summary>
static class GuestSignIn
{
    public static Fields Answer(Call call)
    {
        if (call.Text("luid") is not "" and var luid && !IsGuestUid(luid)) return new() { ["responseCode"] = "INVALID_LUID_FORMAT" };
        if (call.Text("tovradeviceguid") is not { Length: > 0 } device) return new() { ["responseCode"] = "FAILED" };
        var guest = call.Sql.FindByDevice(device) ?? call.Sql.AddGuest(device);
        return new()
        {
            ["responseCode"] = "SUCCESS",
            ["luid"] = guest.Uid,
            ["token"] = call.Tokens.Issue(Tokens.SignIn, guest.Uid, guest.Generation),
        };
    }

    static bool IsGuestUid(string luid) => luid.EndsWith("_L", StringComparison.Ordinal) && luid.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_');
}
