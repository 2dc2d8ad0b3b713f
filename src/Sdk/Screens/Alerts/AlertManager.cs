namespace TovraSDK;

/// <summary>Shows alerts one at a time, in the order in which they came.</summary>
public sealed class AlertManager : Singleton<AlertManager, DefaultFactory<AlertManager>>
{
    readonly List<Alert> queue = [];
    Alert? currentAlert;
    AlertPanel? alertPanel;

    internal bool IsShowing => alertPanel.Alive() is not null;

    /// <summary>Puts an alert at the end of the queue.</summary>
    public void Show(Alert alert)
    {
        Log.Info("AlertManager.Show()");
        queue.Add(alert);
        ShowNext();
    }

    /// <summary>Takes an alert from the screen, or out of the queue.</summary>
    public void Dismiss(Alert alert)
    {
        Log.Info("AlertManager.Dismiss()");
        if (alert == currentAlert) alertPanel.Alive()?.Dismiss();
        else if (queue.Remove(alert)) alert.OnDismiss?.Invoke();
    }

    void ShowNext()
    {
        Log.Info($"AlertManager.ShowNext(): {queue.Count} alerts in queue");
        if (IsShowing || queue.Count == 0) return;
        currentAlert = queue[0];
        queue.RemoveAt(0);
        alertPanel = AlertPanel.Instance();
        alertPanel.SetOnDismiss(OnDismiss);
        alertPanel.Show(currentAlert);
    }

    void OnDismiss()
    {
        Log.Info("AlertManager.OnDismiss()");
        (currentAlert, alertPanel) = (null, null);
        ShowNext();
    }
}
