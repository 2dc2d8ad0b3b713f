using System.Text;
using System.Text.Json;

namespace Pelmora.Server;

/// <summary>
/// What the pages share that the game shows within itself. They look like its own screens: a pixel here is 2.5 units of the game's canvas. What they want
/// of the game they post as messages, each an "action" and its options.
/// </summary>
static class GamePage
{
    /// <summary>The colour behind a page, which the game shows until the page is there.</summary>
    public const string Background = "#221850";

    // That of the window's bar above: what is scrolled fades into it.
    const string Header = "#2b2069";

    // Cards come one after another only as far as a window shows them: whoever scrolls on finds the others there.
    const int Followers = 12;

    static readonly string style = $$"""
        @font-face { font-family: Fredoka; font-weight: 500; src: url({{Font("Medium")}}); }
        @font-face { font-family: Fredoka; font-weight: 700; src: url({{Font("Bold")}}); }
        html, body { height: 100%; margin: 0; }
        body { background: linear-gradient({{Header}}, {{Background}} 420px) no-repeat {{Background}}; color: #fff6e5; font: 500 15px/1.4 Fredoka, sans-serif; cursor: default; user-select: none; -webkit-tap-highlight-color: transparent; }
        body::before { content: ""; position: fixed; z-index: 1; inset: 0 0 auto; height: 18px; background: linear-gradient({{Header}}, transparent); pointer-events: none; }
        main { box-sizing: border-box; display: flex; flex-direction: column; gap: 12px; max-width: 480px; min-height: 100%; margin: auto; padding: 16px; }
        main.single { justify-content: center; align-items: center; gap: 14px; padding: 20px 24px; text-align: center; }
        h1, h2, p { margin: 0; text-wrap: balance; }
        h1 { font-size: 26px; line-height: 1.15; }
        h2 { font-size: 17px; line-height: 1.25; }
        img { display: block; }
        .quiet { color: #b9aee8; font-size: 13px; }
        .accent { color: #ffc93c; }
        .card { padding: 14px; border: 2px solid #6c5ce7; border-radius: 16px; background: linear-gradient(#3b2d85, #2b2069); }
        .card, .single > * { animation: arrive .35s calc(min(var(--place, 0), {{Followers}}) * 50ms) cubic-bezier(.2, .9, .3, 1.15) backwards; }
        @keyframes arrive { from { opacity: 0; transform: translateY(14px) scale(.97); } }
        .message { display: grid; grid-template-columns: 48px 1fr; gap: 4px 12px; align-items: start; }
        .message img { width: 48px; grid-row: span 4; }
        .message .quiet { display: flex; gap: 6px; }
        .new::after { content: "New"; padding: 0 7px; border-radius: 9px; background: #ffc93c; color: #1b1433; font-weight: 700; }
        .done { color: #5ff0b0; font-weight: 700; }
        .large { position: relative; margin: 24px 0 12px; }
        .large img { position: relative; width: 128px; animation: spring .5s .1s cubic-bezier(.3, 1.6, .5, 1) backwards; }
        .large::before { content: ""; position: absolute; inset: -86px; background: repeating-conic-gradient(from 8deg, #ffc93c3d 0 12deg, #0000 12deg 30deg); mask: radial-gradient(closest-side, #000 35%, #0000); }
        .large::after { content: ""; position: absolute; z-index: -1; inset: -170px -125px; background: radial-gradient(closest-side, #4f4399, transparent); }
        @keyframes spring { from { transform: scale(.4) rotate(-12deg); } }
        footer { display: flex; flex-direction: column; align-items: center; gap: 6px; margin: auto 0 4px; padding-top: 20px; }
        footer img { width: 84px; }
        .code { padding: 4px 18px; border: 2px solid #6c5ce7; border-radius: 14px; background: #1b1433; font-size: 22px; font-weight: 700; letter-spacing: 2px; user-select: text; }
        ol { box-sizing: border-box; width: 100%; margin: 0; padding: 0; list-style: none; counter-reset: step; text-align: left; }
        ol li { display: flex; align-items: center; gap: 12px; padding: 6px 0; counter-increment: step; }
        ol li::before { content: counter(step); flex: none; width: 30px; border-radius: 15px; background: #ffc93c; color: #1b1433; font-weight: 700; line-height: 30px; text-align: center; }
        .balance { display: flex; align-items: center; justify-content: center; gap: 10px; padding: 4px 0; font-size: 36px; font-weight: 700; line-height: 1.1; }
        .balance img { width: 40px; }
        .lines { display: grid; grid-template-columns: 1fr auto; gap: 6px 12px; }
        .lines h2, .lines .quiet { grid-column: span 2; }
        .lines b { text-align: right; }
        .more { color: #5ff0b0; }
        .less { color: #ff9388; }
        button { margin: 6px 0 4px; padding: 9px 20px; border: 0; border-radius: 13px; background: linear-gradient(#5ff0b0, #2cc583); box-shadow: 0 4px #178a58; color: #1b1433; font: inherit; font-size: 17px; font-weight: 700; }
        button.second { background: linear-gradient(#7b69da, #5a49b2); box-shadow: 0 4px #2a1f5e; color: #fff6e5; }
        .single button { min-width: 220px; padding: 13px 28px; font-size: 19px; }
        button:active { transform: translateY(3px); box-shadow: 0 1px #178a58; }
        button.second:active { box-shadow: 0 1px #2a1f5e; }
        button:focus-visible { outline: 3px solid #ffc93c; outline-offset: 2px; }
        @media (prefers-reduced-motion) { .card, .single > *, .large img { animation: none; } }
        """;

    // The game offers a function for messages to the pages that it shows. In a browser there is none, and nobody to take them.
    const string Script = """
        const post = element => JSON.parse(element.dataset.messages).forEach(message => window.postToApp?.(JSON.stringify(message)));
        post(document.body);
        document.addEventListener('click', event => {
          const button = event.target.closest('button');
          if (button) post(button);
        });
        document.addEventListener('keydown', event => {
          if ((event.key !== 'Enter' && event.key !== ' ') || event.repeat || document.activeElement !== document.body) return;
          event.preventDefault();
          document.querySelector('.single button:not(.second)')?.click(); // The way on, unless another one was chosen with Tab.
        });
        """;

    static readonly Fields click = new() { ["action"] = "playSound", ["sound"] = "button" };

    /// <summary>Makes a page.</summary>
    /// <param name="title">What it is about; the game's window says so above it.</param>
    /// <param name="content">What it shows.</param>
    /// <param name="isSingle">Whether it shows one thing in its middle and no list.</param>
    /// <param name="messages">What it posts as soon as it is there.</param>
    public static Page Of(string title, Html content, bool isSingle = false, params Fields[] messages) => new(Encoding.UTF8.GetBytes(Html.Of($"""
        <!DOCTYPE html>
        <html lang="en">
        <head>
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width">
        <title>{title} · Pelmora</title>
        <style>{new Html(style)}</style>
        </head>
        <body data-messages="{Json(messages)}">
        <main{new Html(isSingle ? " class=\"single\"" : "")}>
        {content}
        </main>
        <script>{new Html(Script)}</script>
        </body>
        </html>
        """).Text));

    /// <summary>A button that posts a message, and before it one that lets the press be heard; not all windows of the game take that.</summary>
    public static Html Button(string text, Fields message, string look = "", bool isHeard = true) =>
        Html.Of($"""<button class="{look}" data-messages="{Json(isHeard ? [click, message] : new[] { message })}">{text}</button>""");

    /// <summary>One of the game's icons.</summary>
    public static Html Icon(string name) => Html.Of($"""<img alt="" src="{Page.Drawing("icon/" + name)}">""");

    /// <summary>An icon that a whole page is about, in a light.</summary>
    public static Html Sign(string icon) => Html.Of($"""<div class="large">{Icon(icon)}</div>""");

    /// <summary>Says at the foot of a list that there is no more.</summary>
    public static Html End(string text) => Html.Of($"""<footer><img alt="" src="{Page.Drawing("watermelon")}"><p class="quiet">{text}</p></footer>""");

    static string Json(object message) => JsonSerializer.Serialize(message, WireJson.Default.Object);

    static string Font(string weight)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "assets", "fonts", $"Fredoka-{weight}.ttf");
        return "data:font/ttf;base64," + Convert.ToBase64String(File.ReadAllBytes(file));
    }
}
