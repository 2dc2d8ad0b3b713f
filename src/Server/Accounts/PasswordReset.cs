using Microsoft.AspNetCore.Http;

namespace Pelmora.Server;

/// <summary>
/// Lets people who have forgotten their password set a new one, by a link that only the owner of the address gets. It is good until the
/// password or the address changes, or for an hour.
/// </summary>
sealed class PasswordReset(Database database, Tokens tokens, Func<Uri> home, Outbox outbox)
{
    const string Title = "A new password", Rule = "at least 8 characters, with uppercase, lowercase, numbers, and symbols";

    /// <summary>Where the link leads.</summary>
    public const string Path = "new-password";

    public Fields Ask(AccountRequest request)
    {
        var email = EmailAddress.Read(request.Email) ?? throw new AccountFailed(AuthError.InvalidEmail, "This isn't an e-mail address.");
        var account = database.Run(sql => sql.FindByEmail(email)) ?? throw new AccountFailed(AuthError.NoSuchUser, "Nobody has this e-mail address.");
        var token = tokens.Issue(UseFor(email), account.Uid, account.Generation);
        var link = new Uri(home(), $"{Path}?email={Uri.EscapeDataString(email)}&token={token}");
        outbox.Send(new(email, "Forgot your password?", "Press here to set a new one.") { Link = link, IsAwaited = true }, account);
        return [];
    }

    /// <summary>The page to which the link leads.</summary>
    public Page Show(IQueryCollection link) => Owner(link) is { } account ? Form(account) : Over();

    /// <summary>Sets what was typed on the page; whoever is signed in with the old password no longer is.</summary>
    public Page Set(IQueryCollection link, IFormCollection form)
    {
        if (Owner(link) is not { } account) return Over();
        var password = form["password"].ToString();
        if (!IsStrong(password)) return Form(account, $"The password needs {Rule}.");
        var hash = PasswordHash.Of(password);
        var isSet = 1 == database.Run(sql => sql.Run($"""
            UPDATE account SET password = {hash}, generation = generation + 1 WHERE uid = {account.Uid} AND generation = {account.Generation}
            """));
        return isSet ? Page.Of("Your new password is set", Html.Of($"<p>You can close this page, go back to the game and log in with it.</p>")) : Over();
    }

    Account? Owner(IQueryCollection link) =>
        tokens.Read(UseFor(link["email"].ToString()), link["token"]) is { } claims && database.Run(sql => sql.Find(claims.UserId)) is { } account
        && account.Generation == claims.Generation && account.Email == link["email"] ? account : null;

    static string UseFor(string email) => $"{Tokens.Reset} {email}";

    static bool IsStrong(string password) =>
        password.Length >= 8 && password.Any(char.IsUpper) && password.Any(char.IsLower) && password.Any(char.IsDigit) && !password.All(char.IsLetterOrDigit);

    static Page Form(Account account, string problem = "") => Page.Of(Title, Html.Of($"""
        <p>For the account of <b>{account.Email}</b>. Choose {Rule}.</p>
        <form method="post">
        <input type="email" autocomplete="username" hidden value="{account.Email}">
        <label>New password <input name="password" type="password" autocomplete="new-password" required autofocus></label>
        <label class="choice"><input type="checkbox" onchange="form.password.type = checked ? 'text' : 'password'"> Show it</label>
        {Page.Problem(problem)}
        <p class="answers"><button>Set password</button></p>
        </form>
        """));

    static Page Over() => Page.Of("This link has ended", Html.Of($"<p>It was used before, or it is too old. Ask for a new one in the game: it's on the page where you log in.</p>"));
}
