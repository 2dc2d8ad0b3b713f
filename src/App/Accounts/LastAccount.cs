namespace Pelmora.Accounts;

/// <summary>Offers whoever was here before to go on with one press.</summary>
static class LastAccount
{
    /// <summary>The window, closed.</summary>
    /// <param name="close">Closes it when the player wants another account.</param>
    public static LastLoginPrompt Build(Action<SceneObject> close)
    {
        var text = new Label(Looks.GoButton.Caption) { Marked = false, Wraps = true };
        SceneObject google = ProviderButton.GoogleSign(), facebook = ProviderButton.FacebookSign(), email = ProviderButton.EmailSign();
        var button = ProviderButton.Build(text, Looks.GoButton, static () => { }, google, facebook, email);
        SceneObject window = null!;
        window = Popup.Over("Last account",
            Looks.Title.Label("Welcome back!", Popup.Line(100)), Popup.Room(6), button,
            Looks.QuietButton.Button("Another account", Popup.Line(110), () => close(window)).OnEscape());
        return new()
        {
            continuePopup = window, continueAsText = text, continueButton = button.Get<Button>()!,
            googleIconContinue = google, facebookIconContinue = facebook, emailIconContinue = email,
        };
    }
}
