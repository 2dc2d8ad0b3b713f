using System.Security.Cryptography;

namespace Pelmora.Server;

/// <summary>
/// What a code confirms. <see cref="Codes.Ask"/> sends the code and <see cref="Codes.Refuse"/> checks it; in the app a <c>VerificationController</c>
/// takes it.
/// </summary>
/// <param name="Name">What tells it from all others, for good.</param>
/// <param name="Text">What the mail says about it.</param>
sealed record CodeUse(string Name, string Text);

/// <summary>
/// Six digits, sent by mail, by which somebody confirms what they want: once, for ten minutes, and with five tries. A new code voids the last, and an
/// account gets five in ten minutes at most, so that nobody can guess for long.
/// </summary>
static class Codes
{
    const int Tries = 5, MostCodes = 5;

    static readonly TimeSpan life = TimeSpan.FromMinutes(10);

    /// <summary>Sends the caller a code, and tells the app by an action to ask for it; or that there were too many.</summary>
    public static Fields Ask(Call call, CodeUse use, string address, string action)
    {
        var code = call.Get<MailedCode>();
        code.Sent.RemoveAll(at => !IsRecent(call, at));
        if (code.Sent.Count == MostCodes) return ActionReply.Of("retriesExhausted");
        code.Sent.Add(call.Now);
        var digits = RandomNumberGenerator.GetString("0123456789", 6);
        (code.Use, code.Seal, code.Tries) = (use.Name, Seal(call, use, address, digits), Tries);
        call.Mails.Add(new(address, "Your code: " + digits, use.Text) { Code = digits, IsAwaited = true });
        return ActionReply.Of(action, address);
    }

    /// <summary>Whether the caller's last code was sent for this.</summary>
    public static bool IsAskedFor(Call call, CodeUse use) => call.Get<MailedCode>().Use == use.Name;

    /// <summary>
    /// Null when the call brings the right code; otherwise what to answer. It is an answer and no failure, because a failure would undo the counting.
    /// </summary>
    public static Fields? Refuse(Call call, CodeUse use, string address)
    {
        var code = call.Get<MailedCode>();
        if (code.Tries > 0 && IsRecent(call, code.Sent.LastOrDefault()) && code.Seal == Seal(call, use, address, call.Text("code")))
        {
            code.Tries = 0;
            return null;
        }
        code.Tries = Math.Max(0, code.Tries - 1);
        return ActionReply.Of(code.Tries == 0 ? "retriesExhausted" : "codeWrongRetry");
    }

    static bool IsRecent(Call call, DateTimeOffset at) => (call.Now - at).Duration() < life;

    static string Seal(Call call, CodeUse use, string address, string digits) => call.Tokens.Seal($"{call.Caller.Uid} {use.Name} {address} {digits}");
}

/// <summary>The last code that an account was sent, in a form that nobody can read.</summary>
sealed class MailedCode() : AccountRecord<MailedCode>("code")
{
    public string Use { get; set; } = "";

    public string Seal { get; set; } = "";

    /// <summary>When it was sent, and before it those of the last minutes.</summary>
    public List<DateTimeOffset> Sent { get; set; } = [];

    /// <summary>How many tries are left; none once it has been used.</summary>
    public int Tries { get; set; }

    /// <summary>A code confirms something only for whom it was sent to.</summary>
    public override void TakeFrom(MailedCode guest) { }
}
