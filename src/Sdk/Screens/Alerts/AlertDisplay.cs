namespace TovraSDK;

/// <summary>An alert that a scene defines and a button shows.</summary>
public sealed class AlertDisplay : Component
{
    /// <summary>The heading of the alert.</summary>
    public string alertTitle { get; init; } = "Oops!";

    /// <summary>The text that tells the player what is the matter.</summary>
    public string alertMessage { get; init; } = "Something went wrong. Please try again later.";

    /// <summary>The button that agrees, if there is one.</summary>
    public Button? positiveButton { get; init; }

    /// <summary>The button that declines, if there is one.</summary>
    public Button? negativeButton { get; init; }

    /// <summary>A button as a scene defines it.</summary>
    public sealed record Button(string title, bool dismissOnClick, Signal? onDismiss = null);

    /// <summary>Shows the alert.</summary>
    public void ShowAlertPopup()
    {
        var alert = new Alert(alertTitle, alertMessage, cancelable: true);
        if (positiveButton is { } yes) alert.SetPositiveButton(yes.title, () => yes.onDismiss?.Raise(), yes.dismissOnClick);
        if (negativeButton is { } no) alert.SetNegativeButton(no.title, () => no.onDismiss?.Raise(), no.dismissOnClick);
        if (positiveButton is null && negativeButton is null)
        {
            Log.Error("AlertDisplay: No buttons are set. At least one button should be set. Using default positive button.", this);
            alert.SetPositiveButton("Okay");
        }
        alert.Show();
    }
}
