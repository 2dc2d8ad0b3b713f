using System.Text;

namespace Pelmora.Server;

/// <summary>The web pages that the app opens in the player's browser. They hold all they need.</summary>
/// <param name="Html">The page.</param>
sealed record Page(byte[] Html)
{
    static readonly Dictionary<string, Page> all = new()
    {
        ["/"] = Of("Your account", """
            <p>Your account lives in the game: press the account button on the dashboard to see it, to sign in or to sign out.</p>
            <p>You have one from the first start on. As long as you don't sign in, you play as the guest of this computer.</p>
            """),
        ["/privacy"] = Of("Terms and privacy", """
            <h2>What you win</h2>
            <p>Pelmora is a game to have fun with. The points you win are play points, and a cash-out pays play coins. Neither is money, nobody
            can turn them into any, and you can't buy them either.</p>
            <h2>What the game keeps</h2>
            <p>Your account and your points are in a folder that our games on this computer share, your knives and settings in one of the game's
            own. If you sign up with an e-mail address, it is kept with your account; your password is only kept in a form that nobody can read.</p>
            <p>Once you have agreed to these terms, the game also notes there how it is used and what goes wrong.</p>
            <p>The names and the picture of your profile are kept with your account. Mails that the game writes to you are files in the shared folder; the
            next one clears away those that are older than a day.</p>
            <h2>Who sees it</h2>
            <p>You, and whoever else uses your login on this computer. Nothing of it is sent anywhere. Other games of ours on this computer can
            see which account you use, so that you don't have to sign in twice.</p>
            <h2>How it ends</h2>
            <p>Whenever you like: delete <a href="/help-center/android#folder">both folders</a>, and everything is gone.</p>
            <p class="quiet">Version 1.0.3</p>
            """),
        ["/help-center/android"] = Of("Help", """
            <h2>How do I get points?</h2>
            <p>Throw knives! Each stage you clear fills the bar above the game, and a full bar brings points.</p>
            <h2>Can I turn them into money?</h2>
            <p>No. They are play points, and a cash-out pays play coins.</p>
            <h2>Do I need an account?</h2>
            <p>You have one already: that of this computer's guest. Sign up with an e-mail address to give it a name. Your points stay.</p>
            <h2>The game finds no connection. What now?</h2>
            <p>Press "Retry". If that doesn't help, close the game and start it again: what it looks for is a part of the game itself, so you don't
            need the internet.</p>
            <h2 id="folder">How do I start all over?</h2>
            <p>Close all our games and delete two folders: "Tovra" with your accounts and points, which our games share, and "Pelmora" with your
            knives and settings. Both are here:</p>
            <table>
            <tr><th>Windows</th><td><code>%LocalAppData%</code></td></tr>
            <tr><th>macOS</th><td><code>~/Library/Application Support</code></td></tr>
            <tr><th>Linux</th><td><code>~/.local/share</code></td></tr>
            </table>
            """),
        ["/store/apps/details"] = Of("A new version", """
            <p>There is a newer Pelmora than yours. Get it where you got this one and put it in the old one's place.</p>
            <p>Your account, your points and your knives are kept apart from the game: they will be there.</p>
            """),
    };

    /// <summary>The page at a path, or none.</summary>
    public static Page? At(string path) => all.GetValueOrDefault(path);

    /// <summary>Makes a page of a title and what stands below it, in HTML.</summary>
    public static Page Of(string title, string content) => new(Encoding.UTF8.GetBytes($$"""
        <!DOCTYPE html>
        <html lang="en">
        <head>
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width">
        <title>{{title}} · Pelmora</title>
        <style>
        body { margin: 0; min-height: 100vh; background: linear-gradient(#2b2250, #151033) fixed; color: #fff6e5; font: 18px/1.6 ui-rounded, system-ui, sans-serif; }
        nav { display: flex; flex-wrap: wrap; gap: 8px 28px; align-items: baseline; max-width: 680px; margin: auto; padding: 28px 28px 20px; }
        nav b { flex: 1; font-size: 26px; color: #ffc93c; }
        main { box-sizing: border-box; max-width: 680px; margin: 0 auto 48px; padding: 12px 40px 28px; border: 2px solid #6c5ce7; border-radius: 28px; background: #3a2f6b; }
        h1 { margin: 20px 0 8px; font-size: 36px; line-height: 1.2; }
        h2 { margin: 32px 0 0; font-size: 21px; color: #ffc93c; }
        p { margin: 8px 0; }
        a { color: inherit; }
        nav a:not(:hover) { text-decoration: none; }
        th { padding: 4px 24px 4px 0; text-align: left; font-weight: 600; }
        .quiet { margin-top: 32px; color: #b9aee8; }
        @media (max-width: 680px) { main { margin: 0; padding: 12px 28px 28px; border: 0; border-radius: 28px 28px 0 0; } }
        </style>
        </head>
        <body>
        <nav><b>Pelmora</b> <a href="/">Account</a> <a href="/help-center/android">Help</a> <a href="/privacy">Terms</a></nav>
        <main>
        <h1>{{title}}</h1>
        {{content}}
        </main>
        </body>
        </html>
        """));
}
