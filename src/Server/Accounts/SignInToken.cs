namespace Pelmora.Server;

/// <summary>A token that signs the caller in again, here or in a sister app.</summary>
static class SignInToken
{
    public static Fields Answer(Call call)
    {
        call.RefuseOther(call.Text("uid"));
        return new() { ["token"] = For(call) };
    }

    public static string For(Call call) => call.Tokens.Issue(Tokens.SignIn, call.Caller.Uid, call.Caller.Generation);
}
