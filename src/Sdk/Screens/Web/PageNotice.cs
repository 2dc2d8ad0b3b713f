namespace TovraSDK;

/// <summary>Stands in place of a web page that can't be shown, and says what the player can do.</summary>
public sealed class PageNotice : Component
{
    /// <summary>Where the application puts what the notice looks like.</summary>
    public const string TemplatePath = "Page Notice";

    /// <summary>What happened.</summary>
    public required Label titleText { get; init; }

    /// <summary>What would help.</summary>
    public required Label messageText { get; init; }

    /// <summary>What the player can do.</summary>
    public required Button button { get; init; }

    /// <summary>What the button says.</summary>
    public required Label buttonText { get; init; }

    protected override void Enabled()
    {
        const float Time = 0.15f;
        Object.Alpha = 0;
        Object.FadeTo(1, Time).InRealTime().Play();
    }

    /// <summary>Says that no browser was found here that could show the page. It can't be shown outside the game either, so there is only the way back.</summary>
    internal static PageNotice NoBrowser(SceneObject place, Action close) => Show(place, "A browser is missing",
        "The game shows this page with Chromium, Chrome or Edge. Install one of them and start the game again.", "Close", close);

    /// <summary>Says that the browser has ended, and offers to load the page again.</summary>
    internal static PageNotice Stopped(SceneObject place, Action loadAgain) => Show(place, "The page has stopped",
        "Something went wrong with it. The game isn't affected.", "Try again", loadAgain);

    static PageNotice Show(SceneObject place, string title, string message, string answer, Action answered) =>
        Assets.Get<Template<PageNotice>>(TemplatePath).Spawn(place, set: notice =>
        {
            (notice.titleText.Text, notice.messageText.Text, notice.buttonText.Text) = (title, message, answer);
            notice.button.Clicked.Add(answered);
        });
}
