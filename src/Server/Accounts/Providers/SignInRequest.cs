using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.WebUtilities;

namespace Pelmora.Server;

/// <summary>What an app wants that sends somebody to a sign-in page.</summary>
/// <param name="Client">Which app it is.</param>
/// <param name="Redirect">Where the app waits for the answer, on this machine.</param>
/// <param name="State">What the app knows its own question by.</param>
/// <param name="Challenge">The hash of what only the app knows that has asked.</param>
sealed record SignInRequest(string Client, string Redirect, string State, string Challenge)
{
    public static SignInRequest Read(IQueryCollection query)
    {
        var wanted = new SignInRequest(query["client_id"].ToString(), query["redirect_uri"].ToString(), query["state"].ToString(), query["code_challenge"].ToString());
        var isWhole = wanted is { Client.Length: > 0, Challenge.Length: > 0 } && query["response_type"] == "code" && query["code_challenge_method"] == "S256";
        return isWhole && IsHere(wanted.Redirect) ? wanted : throw new CallFailed(FunctionError.InvalidArgument, "An app that signs people in sends them here with more than that.");
    }

    /// <summary>The app's address with the answer.</summary>
    public string Answer(string name, string value) => QueryHelpers.AddQueryString(Redirect, new Dictionary<string, string?> { [name] = value, ["state"] = State });

    static bool IsHere(string redirect) => Uri.TryCreate(redirect, UriKind.Absolute, out var address) && address is { Scheme: "http", Host: "127.0.0.1" };
}
