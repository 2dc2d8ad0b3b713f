using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>The window of all alerts. It outlasts scene loads, and a running game waits while it is up.</summary>
public sealed class AlertPanel : Component
{
    static AlertPanel? alertPanel;
    Action? onDismiss;
    Alert? _currentAlert;

    static AlertPanel() => App.OnReset(() => alertPanel = null);

    /// <summary>The window itself.</summary>
    public required SceneObject alertPanelObject { get; init; }

    /// <summary>The label that gets the heading.</summary>
    public required Label titleText { get; init; }

    /// <summary>The label that gets the text.</summary>
    public required Label messageText { get; init; }

    /// <summary>The button that agrees, with its caption below it.</summary>
    public required Button positiveButton { get; init; }

    /// <summary>The button that declines.</summary>
    public required Button negativeButton { get; init; }

    /// <summary>Raised when an alert comes, for whatever else shows what it is about.</summary>
    public Signal<Alert> Shown { get; init; } = new();

    /// <summary>The one window: that of a loaded scene, else a copy of the template.</summary>
    public static AlertPanel Instance()
    {
        if (alertPanel.Alive() is { } there) return there;
        alertPanel = Scenes.Find<AlertPanel>() ?? Assets.Get<Template<AlertPanel>>(TemplatePaths.ALERT).Spawn();
        alertPanel.Object.Keep();
        return alertPanel;
    }

    /// <summary>Shows an alert.</summary>
    public void Show(Alert alert)
    {
        Log.Info("AlertPanel.Show()");
        _currentAlert = alert;
        alertPanelObject.Active = true;
        (titleText.Text, messageText.Text) = (alert.Title, alert.Message);
        SetupButton(positiveButton, alert.PositiveButton);
        SetupButton(negativeButton, alert.NegativeButton);
        negativeButton.TakesEscape = alert.Cancelable;
        positiveButton.TakesEscape = alert.Cancelable && alert.NegativeButton is null;
        positiveButton.TakesEnter = true;
        negativeButton.TakesEnter = alert.PositiveButton is null;
        Shown.Raise(alert);
        SoundEffects.Play(sounds => sounds.uiAlert);
        // A game that begins only later waits, too. But "game1" never does.
        if (!SceneChecker.SceneActive("game1") && PlatformGameManager.Hold(this)) Log.Info("AlertPanel: Pausing the game.");
    }

    /// <summary>Closes the alert; the next one in the queue may take its place at once.</summary>
    public void Dismiss()
    {
        alertPanelObject.Active = false;
        var alert = _currentAlert;
        _currentAlert = null;
        try { alert?.OnDismiss?.Invoke(); }
        catch (Exception e) { Log.Exception(e, this); }
        onDismiss?.Invoke();
        // The game goes on only when no other alert has taken the place of this one.
        if (_currentAlert is null && PlatformGameManager.Release(this)) Log.Info("AlertPanel: Resuming the game.");
    }

    /// <summary>Sets who is told when an alert closes.</summary>
    public void SetOnDismiss(Action? action) => onDismiss = action;

    void SetupButton(Button button, Alert.AlertButton? alertButton)
    {
        button.Clicked.Clear();
        button.Object.Active = alertButton is not null;
        if (alertButton is null) return;
        if (alertButton.Handler is { } handler) button.Clicked.Add(handler);
        button.Clicked.Add(SoundEffects.PlayClick);
        if (alertButton.DismissOnClick) button.Clicked.Add(Dismiss);
        button.Object.GetInChildren<Label>()!.Text = alertButton.Title;
    }
}
