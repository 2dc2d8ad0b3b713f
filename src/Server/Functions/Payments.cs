namespace Pelmora.Server;

/// <summary>
/// The answers that gave something, kept for when the same call arrives again. After a day a call is refused instead, so that its answer needn't be kept
/// any longer.
/// </summary>
static class Payments
{
    static readonly TimeSpan life = TimeSpan.FromDays(1);

    /// <summary>Answers a call that pays: the first time by the function, then with what was said before.</summary>
    public static byte[] Once(Call call, string sig, Func<byte[]> pay)
    {
        var (uid, now, at) = (call.Caller.Uid, call.Now.ToUnixTimeMilliseconds(), (long)(call.WrittenNumber("currenttimeutc") ?? 0));
        if (Math.Abs(now - at) > life.TotalMilliseconds) throw new CallFailed(FunctionError.FailedPrecondition, "The call is old, or one of the clocks is wrong.");
        if (call.Sql.First($"SELECT answer FROM payment WHERE uid = {uid} AND at = {at} AND sig = {sig}", row => (byte[])row["answer"]) is { } before) return before;

        var answer = pay();
        call.Sql.Run($"DELETE FROM payment WHERE uid = {uid} AND at < {now - (long)life.TotalMilliseconds}");
        call.Sql.Run($"INSERT INTO payment (uid, at, sig, answer) VALUES ({uid}, {at}, {sig}, {answer})");
        return answer;
    }
}
