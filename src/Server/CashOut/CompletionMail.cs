namespace Pelmora.Server;

/// <summary>Tells the player by mail that a cash-out is complete.</summary>
static class CompletionMail
{
    /// <summary>The page to which it leads.</summary>
    public const string Path = "/cash-out";

    public static Mail About(CashOut done, Call call)
    {
        var place = done.Invoice is "" ? done.Platform : "lightning wallet";
        return new(done.Email, $"Your {done.Currency} is here", $"{done.Amount} {done.Symbol} went to your {place}. They are play values, no money.")
        {
            Link = new(call.AddressOf(Path)),
        };
    }
}
