using System.Buffers.Text;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Pelmora.Server;

/// <summary>Who has signed in for which app, until the app fetches it with the code that the browser brings. A code is good once, and not for long.</summary>
sealed class Grants(TimeProvider clock)
{
    static readonly TimeSpan life = TimeSpan.FromMinutes(1);

    readonly ConcurrentDictionary<string, Grant> open = new();

    public string Add(SignInRequest wanted, string subject, string? email)
    {
        foreach (var (old, _) in open.Where(grant => IsOver(grant.Value))) open.TryRemove(old, out _);
        var code = RandomNumberGenerator.GetHexString(32);
        open[code] = new(wanted, subject, email, clock.GetUtcNow() + life);
        return code;
    }

    /// <summary>Null unless the code is good and comes from the app that has asked.</summary>
    public Grant? Take(IFormCollection form) =>
        open.TryRemove(form["code"].ToString(), out var grant) && !IsOver(grant) && form["client_id"] == grant.Wanted.Client && form["redirect_uri"] == grant.Wanted.Redirect
            && Base64Url.EncodeToString(SHA256.HashData(Encoding.UTF8.GetBytes(form["code_verifier"].ToString()))) == grant.Wanted.Challenge ? grant : null;

    bool IsOver(Grant grant) => clock.GetUtcNow() >= grant.End;
}

/// <summary>Somebody who has signed in for an app.</summary>
sealed record Grant(SignInRequest Wanted, string Subject, string? Email, DateTimeOffset End);
