namespace TovraSDK;

/// <summary>A message to the player, with up to two buttons. Only its buttons close it; several wait for each other.</summary>
public sealed class Alert(string title, string message, bool cancelable)
{
    const string kDEFAULT_TITLE = "Oops!", kDEFAULT_MESSAGE = "Something went wrong. Please try again later.", kDEFAULT_OKAY_BUTTON = "Okay";

    /// <summary>The heading of the alert.</summary>
    public string Title { get; set; } = title;

    /// <summary>The text that tells the player what is the matter.</summary>
    public string Message { get; set; } = message;

    /// <summary>Whether the player may wave the alert away: Escape then presses the button that declines, or the only one.</summary>
    public bool Cancelable { get; set; } = cancelable;

    /// <summary>Called once, when the alert is dismissed.</summary>
    public Action? OnDismiss { get; set; }

    /// <summary>The button that agrees.</summary>
    public AlertButton? PositiveButton { get; private set; }

    /// <summary>The button that declines.</summary>
    public AlertButton? NegativeButton { get; private set; }

    /// <summary>A button of an alert.</summary>
    public sealed record AlertButton(string Title, Action? Handler, bool DismissOnClick);

    /// <summary>Tells the player something; the only button closes it.</summary>
    public static void Tell(string title, string message, string button = kDEFAULT_OKAY_BUTTON, Action? dismissed = null) =>
        new Alert(title, message, cancelable: true).SetPositiveButton(button).SetOnDismiss(dismissed).Show();

    /// <summary>An alert that says that something went wrong.</summary>
    public static Alert SomethingWentWrong(string title, string message, string okayButton, Action? handler = null) =>
        new Alert(title, message, cancelable: true).SetPositiveButton(okayButton, handler);

    /// <inheritdoc cref="SomethingWentWrong(string, string, string, Action)"/>
    public static Alert SomethingWentWrong(Action? handler = null) =>
        SomethingWentWrong(kDEFAULT_TITLE, kDEFAULT_MESSAGE, kDEFAULT_OKAY_BUTTON, handler);

    /// <summary>An alert that tells players that they were signed out.</summary>
    public static Alert YouWereSignedOut(Action? onOkay = null) =>
        SomethingWentWrong("Oops", "You were signed out! Please sign in again.", kDEFAULT_OKAY_BUTTON, onOkay);

    /// <summary>An alert that tells players that they can't do that.</summary>
    public static Alert YouCannotDoThat(Action? handler = null) => SomethingWentWrong("Oops", "You cannot do that.", "Okay!", handler);

    /// <summary>An alert that says that the back end didn't answer.</summary>
    public static Alert CouldNotCommunicateWithServer(string title, Action? onOkay = null) => SomethingWentWrong(title,
        "Unable to connect to the server. Please check your internet connection and try again.", kDEFAULT_OKAY_BUTTON, onOkay);

    /// <inheritdoc cref="CouldNotCommunicateWithServer(string, Action)"/>
    public static Alert CouldNotCommunicateWithServer(Action? onOkay = null) => CouldNotCommunicateWithServer("Connection Error", onOkay);

    /// <summary>An alert that says that something doesn't exist yet.</summary>
    public static Alert NotImplemented(Action? handler = null) => SomethingWentWrong("Not Implemented",
        "This feature is not implemented yet. Please try again later.", kDEFAULT_OKAY_BUTTON, handler);

    /// <summary>Sets the heading of the alert.</summary>
    public Alert SetTitle(string title)
    {
        Title = title;
        return this;
    }

    /// <summary>Sets the button that agrees; usually it closes the alert, too.</summary>
    public Alert SetPositiveButton(string title, Action? handler = null, bool dismissOnClick = true)
    {
        PositiveButton = new(title, handler, dismissOnClick);
        return this;
    }

    /// <summary>Sets the button that declines; usually it closes the alert, too.</summary>
    public Alert SetNegativeButton(string title, Action? handler = null, bool dismissOnClick = true)
    {
        NegativeButton = new(title, handler, dismissOnClick);
        return this;
    }

    /// <summary>Sets what is called when the alert is dismissed.</summary>
    public Alert SetOnDismiss(Action? handler)
    {
        OnDismiss = handler;
        return this;
    }

    /// <summary>Shows the alert as soon as those before it are gone.</summary>
    public void Show() => AlertManager.Instance.Show(this);

    /// <summary>Takes the alert from the screen, or out of the queue.</summary>
    public void Dismiss()
    {
        if (AlertManager.IsCreated) AlertManager.Instance.Dismiss(this);
    }
}
