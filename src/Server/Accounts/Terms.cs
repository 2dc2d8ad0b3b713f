namespace Pelmora.Server;

/// <summary>Remembers which terms the caller has agreed to, and when.</summary>
static class Terms
{
    public static Fields Answer(Call call)
    {
        call.Player.TermsAgreedAt = (long)call.Number("termsAgreedAt");
        call.Player.TermsVersion = call.Text("termsAgreedVersion");
        return [];
    }
}
