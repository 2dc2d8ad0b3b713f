using Microsoft.AspNetCore.Http;

namespace Pelmora.Server;

/// <summary>Stands in for a provider on this machine: what it publishes of itself, its sign-in page, and where an app exchanges a code.</summary>
sealed class StandIn(Provider provider, Database database, TimeProvider clock, Func<Uri> home)
{
    const int ShortestPassword = 8;

    readonly StandInAccounts accounts = new(database, provider);
    readonly Grants grants = new(clock);
    readonly Lazy<SigningKey> key = new();

    string Address => new Uri(home(), provider.Path).AbsoluteUri;

    public async Task<object> AnswerAsync(HttpRequest request, string page) => (request.Method, page) switch
    {
        ("GET", "openid-configuration") => new Fields
        {
            ["issuer"] = Address,
            ["authorization_endpoint"] = Address + "/authorize",
            ["token_endpoint"] = Address + "/token",
            ["jwks_uri"] = Address + "/keys",
            ["response_types_supported"] = new[] { "code" },
            ["subject_types_supported"] = new[] { "public" },
            ["id_token_signing_alg_values_supported"] = new[] { "ES256" },
            ["code_challenge_methods_supported"] = new[] { "S256" },
        },
        ("GET", "keys") => new Fields { ["keys"] = new[] { key.Value.Published } },
        ("GET", "authorize") => Ask(request.Query),
        ("POST", "authorize") => SignIn(SignInRequest.Read(request.Query), await request.ReadFormAsync()),
        ("POST", "token") => Exchange(await request.ReadFormAsync()),
        _ => throw new CallFailed(FunctionError.NotFound, "There is nothing here."),
    };

    Page Ask(IQueryCollection query)
    {
        SignInRequest.Read(query); // Nobody shall type a password that leads nowhere.
        return SignInPage.Of(provider);
    }

    object SignIn(SignInRequest wanted, IFormCollection form)
    {
        var (typed, password) = (form["email"].ToString(), form["password"].ToString());
        if (form["do"] == "cancel") return Results.Redirect(wanted.Answer("error", "access_denied"));
        if (EmailAddress.Read(typed.Trim()) is not { } email) return Again("This isn't an email address.");
        if (form["do"] == "create")
        {
            if (password.Length < ShortestPassword) return Again($"A new password needs at least {ShortestPassword} characters.");
            if (!accounts.TryAdd(email, password)) return Again("This address has an account already. Sign in with its password.");
        }
        if (accounts.Find(email) is not { } account) return Again("This address has no account here yet. Choose a password and press “Create account”.");
        if (!PasswordHash.Matches(account.Password, password)) return Again("The password is wrong.");
        return Results.Redirect(wanted.Answer("code", grants.Add(wanted, account.Subject, form["share"] == "no" ? null : email)));

        Page Again(string problem) => SignInPage.Of(provider, typed, problem);
    }

    object Exchange(IFormCollection form)
    {
        if (grants.Take(form) is not { } grant)
            return Results.Json(new() { ["error"] = "invalid_grant" }, WireJson.Default.DictionaryStringObject, statusCode: StatusCodes.Status400BadRequest);
        var now = clock.GetUtcNow();
        var token = key.Value.Sign(new()
        {
            Issuer = Address,
            Audience = grant.Wanted.Client,
            IssuedAt = now.UtcDateTime,
            NotBefore = now.UtcDateTime,
            Expires = (now + Tokens.Life).UtcDateTime,
            Claims = grant.Email is null ? new() { ["sub"] = grant.Subject } : new Dictionary<string, object> { ["sub"] = grant.Subject, ["email"] = grant.Email },
        });
        return new Fields { ["access_token"] = Guid.NewGuid().ToString(), ["token_type"] = "Bearer", ["expires_in"] = (int)Tokens.Life.TotalSeconds, ["id_token"] = token };
    }
}
