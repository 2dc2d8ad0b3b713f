namespace Pelmora.Server;

/// <summary>The page on which people sign in at a stand-in. It asks for the password each time.</summary>
static class SignInPage
{
    /// <summary>Only this provider lets people keep their address to themselves.</summary>
    const string Discreet = "facebook.com";

    public static Page Of(Provider provider, string email = "", string problem = "") => Page.Of($"Sign in with {provider.Name}", Html.Of($"""
        <p class="note">This page stands in for {provider.Name} on this computer. Don't type a real {provider.Name} password here: make up one of your own.</p>
        <form method="post">
        <label>Email address <input name="email" type="email" autocomplete="username" required {(email is "" ? "autofocus" : "")} value="{email}"></label>
        <label>Password <input name="password" type="password" autocomplete="current-password" required {(email is "" ? "" : "autofocus")}></label>
        {(provider.Id is Discreet ? Html.Of($"""<label class="choice"><input name="share" type="checkbox" value="no"> Keep my address to myself</label>""") : default)}
        {Page.Problem(problem)}
        <p class="answers"><button name="do" value="sign-in">Sign in</button> <button name="do" value="create" class="second">Create account</button></p>
        <p><button name="do" value="cancel" class="plain" formnovalidate>Cancel and go back to the game</button></p>
        </form>
        """));
}
