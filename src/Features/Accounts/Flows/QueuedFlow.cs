namespace TovraSDK;

/// <summary>
/// Lets a button anywhere begin something that belongs to the dashboard. Pressed elsewhere, it leads there first, and the flow of that
/// scene begins when the player sees it.
/// </summary>
/// <typeparam name="T">The flow itself.</typeparam>
public abstract class QueuedFlow<T> : Component where T : QueuedFlow<T>
{
    /// <summary>A logger named after the flow.</summary>
    protected static readonly ITovraCustomLogger log = ULogPrefixer.Get<T>();

    static QueuedFlow() => App.OnReset(() => (IsQueued, Queued) = (false, delegate { }));

    /// <summary>Raised when the flow has to wait for the dashboard.</summary>
    public static event Action Queued = delegate { };

    /// <summary>Whether the flow waits for the dashboard.</summary>
    public static bool IsQueued { get; internal set; }

    /// <summary>Leads between the views; for a flow on the dashboard.</summary>
    public UIController? uiController { get; init; }

    /// <summary>Leads to the dashboard; for a flow in the game.</summary>
    public GameHandler? gameHandler { get; init; }

    /// <summary>Begins the flow now, or as soon as the player is on the dashboard. Nothing happens while another view covers that.</summary>
    public void QueueForExecution()
    {
        if (IsQueued || !GetsAlongWithOthers()) return;
        if (!SceneChecker.IsInDashboard)
        {
            IsQueued = true;
            gameHandler?.BackToDashboard();
            Queued();
        }
        else if (UIController.Instance?.IsViewingDashboard() == true) RunFireAndForget();
    }

    /// <summary>Begins the flow.</summary>
    public void RunFireAndForget()
    {
        IsQueued = false;
        Begin();
    }

    protected override void Started()
    {
        if (SceneChecker.IsInDashboard && IsQueued) Run(BeginOnDashboard());
    }

    /// <summary>Makes sure that no two flows wait for the dashboard; answers whether this one may.</summary>
    protected abstract bool GetsAlongWithOthers();

    /// <summary>Does what the player wants.</summary>
    protected abstract void Begin();

    IEnumerator<Wait> BeginOnDashboard()
    {
        while (!SceneChecker.IsDashboardActive) yield return Wait.NextFrame;
        RunFireAndForget();
    }
}
