using System.Security.Cryptography;

namespace Pelmora.Server;

/// <summary>How an account brings new players.</summary>
sealed class Referral() : AccountRecord<Referral>("referral")
{
    const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // No two look alike.

    /// <summary>What its link carries, always the same; none until the first need.</summary>
    public string? Token { get; set; }

    /// <summary>How many players have come by its link.</summary>
    public int Friends { get; set; }

    /// <summary>Gives the caller the link that brings new players.</summary>
    public static Fields Create(Call call) => new() { ["token"] = TokenOf(call), ["url"] = Link(call, call.Text("bundleid")) };

    /// <summary>The caller's link into one of our apps. Guests have none: nobody would know them again.</summary>
    public static string Link(Call call, string bundleId)
    {
        var scheme = string.Concat(bundleId.Where(char.IsAsciiLetterOrDigit));
        return $"{scheme}://referral?tovra_action=redeemReferralCode&tovra_code={TokenOf(call)}";
    }

    /// <summary>Whose link carries a token.</summary>
    public static Account? Owner(Call call, string token) =>
        call.Sql.First($"SELECT uid FROM record WHERE name = 'referral' AND content ->> '$.token' = {token}", row => (string)row["uid"]) is { } uid ? call.Sql.Find(uid) : null;

    /// <summary>Guests bring nobody.</summary>
    public override void TakeFrom(Referral guest) { }

    static string TokenOf(Call call) => call.Caller.Device is null
        ? call.Get<Referral>().Token ??= RandomNumberGenerator.GetString(Letters, 8)
        : throw new CallFailed(FunctionError.FailedPrecondition, "A guest can't bring other players.");
}
