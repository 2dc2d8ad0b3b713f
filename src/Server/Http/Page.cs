using System.Text;

namespace Pelmora.Server;

/// <summary>The web pages that the app opens in the player's browser. They hold all they need. <c>Router</c> leads to what reads a form.</summary>
/// <param name="Bytes">The page as it is sent.</param>
sealed record Page(byte[] Bytes)
{
    static readonly Html target = Image("watermelon"), knife = Image("00-chef");

    static readonly Currency[] currencies = [.. Content.Platforms.SelectMany(platform => platform.Currencies).Distinct()];

    static readonly string playValues = string.Join(" or ", currencies.Select(currency => currency.Name));

    static readonly Dictionary<string, Page> all = new()
    {
        ["/"] = Of("Your account", Html.Of($"""
            <p>Your account lives in the game: press the account button on the dashboard to see it, to sign in or to sign out.</p>
            <p>You have one from the first start on. As long as you don't sign in, you play as the guest of this computer.</p>
            <p>Your cash-outs are in the game, too: the dashboard shows how the last one stands and when the next one is possible.</p>
            """)),
        ["/privacy"] = Of("Terms and privacy", Html.Of($"""
            <h2>What you win</h2>
            <p>Pelmora is a game to have fun with. The points you win are play points. You can cash them out, and a cash-out pays play values:
            {playValues}. None of it is money, nobody can turn it into any, and you can't buy it either.</p>
            <h2>What the game keeps</h2>
            <p>Your account and your points are in a folder that our games on this computer share, your knives and settings in one of the game's
            own. If you sign up with an email address, it is kept with your account; your password is only kept in a form that nobody can read.</p>
            <p>If you make an account here to sign in with Google or Facebook, its address is kept, too, and its password in the same way.</p>
            <p>If you cash out, the country you choose, the addresses you cash out to and what you tell us afterwards are kept with your account.</p>
            <p>Once you have agreed to these terms, the game also notes there how it is used and what goes wrong.</p>
            <p>The names and the picture of your profile are kept with your account. Mails that the game writes to you are files in the shared folder; the
            next one clears away those that are older than a day.</p>
            <h2>Who sees it</h2>
            <p>You, and whoever else uses your login on this computer. Nothing of it is sent anywhere. Other games of ours on this computer can
            see which account you use, so that you don't have to sign in twice.</p>
            <h2>How it ends</h2>
            <p>Whenever you like: delete <a href="/help-center/android#folder">both folders</a>, and everything is gone.</p>
            <p class="quiet">Version 1.0.3</p>
            """)),
        ["/help-center/android"] = Of("Help", Html.Of($"""
            <h2>How do I get points?</h2>
            <p>Throw knives! Each knife that sticks fills the bar above the game a little, and a full bar brings points.</p>
            <h2>What is party power?</h2>
            <p>Each full bar uses up one and brings points. When none is left, your run goes on without rewards until the next boss is beaten or the
            run ends. Then "Play" waits until all of it is back: {Content.Period.Hours} hours after you began.</p>
            <h2>What are quests?</h2>
            <p>Every day brings new ones, at midnight where you are. Take their rewards in the streak window before the day ends.</p>
            <h2>And my streak?</h2>
            <p>Tokens from quests lift it from tier to tier. The higher it is, the more streak points come on top of each reward; every
            {Content.StreakRedeemDays} days you can turn them into points. A full bar a day keeps your streak; a day without one costs a few tokens.</p>
            <h2>Can I turn them into money?</h2>
            <p>No. They are play points, and a cash-out pays play values: {playValues}.</p>
            <h2>How do I cash out?</h2>
            <p>Sign in, collect {HistoryPage.Number(Content.CashOutPoints)} points, and press "Cash out" on the dashboard. It takes
            your whole balance, and the next one is possible a day later.</p>
            <h2>What do my points become?</h2>
            <p>You choose. {string.Join(". ", currencies.Select(currency => $"{currency.Name} is {char.ToLowerInvariant(currency.Note[0])}{currency.Note[1..]}"))}. The game says how much it is
            before you confirm.</p>
            <h2>Where is my cash-out?</h2>
            <p>It takes a few minutes. The dashboard shows how it stands, and a mail tells you when it is complete.</p>
            <h2>Do I need an account?</h2>
            <p>You have one already: that of this computer's guest. Sign up with an email address to give it a name. Your points stay.</p>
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
            """)),
        [CompletionMail.Path] = Of("Your cash-out is complete", Html.Of($"""
            <p>Your play values have arrived, and there is nothing left for you to do. The mail that led you here says how many they are.</p>
            <p>They are worth a smile and no money: nobody can buy anything with them. You can close this page and throw some knives.</p>
            """)),
        ["/signed-in"] = Of("You're signed in", Html.Of($"<p>You can close this page and go back to the game.</p>")),
        ["/not-signed-in"] = Of("You aren't signed in", Html.Of($"<p>You can close this page. In the game you can try again, or go on playing as you are.</p>")),
        ["/store/apps/details"] = Of("A new version", Html.Of($"""
            <p>There is a newer Pelmora than yours. Get it where you got this one and put it in the old one's place.</p>
            <p>Your account, your points and your knives are kept apart from the game: they will be there.</p>
            """)),
    };

    /// <summary>The page at a path, or none.</summary>
    public static Page? At(string path) => all.GetValueOrDefault(path);

    /// <summary>A drawing of the game's as an address that holds all of it.</summary>
    public static string Drawing(string name)
    {
        using var drawing = new MemoryStream();
        typeof(Page).Assembly.GetManifestResourceStream(name)!.CopyTo(drawing);
        return "data:image/svg+xml;base64," + Convert.ToBase64String(drawing.ToArray());
    }

    static Html Image(string name) => Html.Of($"""<img alt="" src="{Drawing(name)}">""");

    /// <summary>What was wrong with the last try, if there was one.</summary>
    public static Html Problem(string text) => text is "" ? default : Html.Of($"""<p class="problem" role="alert">{text}</p>""");

    /// <summary>Makes a page of a title and what stands below it.</summary>
    public static Page Of(string title, Html content) => new(Encoding.UTF8.GetBytes(Html.Of($$"""
        <!DOCTYPE html>
        <html lang="en">
        <head>
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width">
        <title>{{title}} · Pelmora</title>
        <style>
        body { margin: 0; overflow-x: clip; min-height: 100vh; background: linear-gradient(#5b46c4, #24185e) fixed; color: #fff6e5; font: 18px/1.6 ui-rounded, system-ui, sans-serif; }
        nav { display: flex; flex-wrap: wrap; gap: 8px 22px; align-items: baseline; max-width: 680px; margin: auto; padding: 28px 28px 20px; }
        nav b { flex: 1; font-size: 26px; color: #ffc93c; }
        main { box-sizing: border-box; max-width: 680px; margin: 0 auto 48px; padding: 12px 40px 28px; border: 2px solid #6c5ce7; border-radius: 28px; background: #2b2069; }
        h1 { margin: 20px 0 8px; font-size: 36px; line-height: 1.2; }
        h2 { margin: 32px 0 0; font-size: 21px; color: #ffc93c; }
        p { margin: 8px 0; }
        a { color: inherit; }
        nav a:not(:hover) { text-decoration: none; }
        th { padding: 4px 24px 4px 0; text-align: left; font-weight: 600; }
        .target { position: relative; width: 150px; height: 150px; margin: 0 -90px -90px auto; animation: turn 16s linear infinite; }
        .target img { position: absolute; width: 100%; height: 100%; }
        .target img:not(:last-child) { left: 62px; top: 112px; width: 26px; height: 96px; transform-origin: 13px -37px; }
        .target img:nth-child(2) { transform: rotate(75deg); }
        .target img:nth-child(3) { transform: rotate(200deg); }
        @keyframes turn { to { transform: rotate(1turn); } }
        @media (prefers-reduced-motion) { .target { animation: none; } }
        .quiet { margin-top: 32px; color: #b9aee8; }
        form { margin-top: 24px; }
        label { display: block; margin: 16px 0; font-weight: 600; }
        input:not([type=checkbox], [hidden]) { box-sizing: border-box; display: block; width: 100%; margin-top: 6px; padding: 12px 18px; border: 2px solid #6c5ce7; border-radius: 16px; background: #1b1433; color: inherit; font: inherit; }
        input:focus-visible, button:focus-visible { outline: 3px solid #ffc93c; outline-offset: 1px; }
        .choice { font-weight: normal; }
        .choice input { width: 20px; height: 20px; vertical-align: -4px; accent-color: #5ff0b0; }
        button { padding: 12px 28px; border: 0; border-radius: 18px; background: linear-gradient(#5ff0b0, #2cc583); box-shadow: 0 5px #178a58; color: #1b1433; font: inherit; font-weight: 700; cursor: pointer; }
        button:active { transform: translateY(3px); box-shadow: 0 2px #178a58; }
        button.second { background: linear-gradient(#7b69da, #5a49b2); box-shadow: 0 5px #2a1f5e; color: #fff6e5; }
        button.plain { padding: 4px 0; background: none; box-shadow: none; color: #b9aee8; font-weight: normal; text-decoration: underline; }
        .answers { display: flex; flex-wrap: wrap; gap: 16px; margin: 28px 0 20px; }
        .note { margin-top: 16px; padding: 10px 18px; border-radius: 16px; background: #221850; color: #ffdc73; }
        .problem { color: #ff9388; font-weight: 600; }
        @media (max-width: 680px) { main { margin: 0; padding: 12px 28px 28px; border: 0; border-radius: 28px 28px 0 0; } .target { margin: 48px auto 60px; } }
        </style>
        </head>
        <body>
        <nav><b>Pelmora</b> <a href="/">Account</a> <a href="/help-center/android">Help</a> <a href="/privacy">Terms</a></nav>
        <main>
        <h1>{{title}}</h1>
        {{content}}
        <div class="target">{{knife}}{{knife}}{{knife}}{{target}}</div>
        </main>
        </body>
        </html>
        """).Text));
}
