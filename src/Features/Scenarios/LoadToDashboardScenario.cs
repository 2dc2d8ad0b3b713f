using System.Text;

namespace TovraSDK;

/// <summary>Goes from the splash to the dashboard.</summary>
[TestScenario("to.dashboard", 1, addToLoopsRuntime: false)]
public class LoadToDashboardScenario : BaseScenario
{
    const float kMAX_DASHBOARD_LOAD_TIME = 45;

    /// <summary>Whether the splash was there and has been left.</summary>
    public bool FirstOpenTermsAcknowledged { get; private set; }

    /// <summary>Whether the dashboard is there.</summary>
    public bool DashboardWasReached { get; protected set; }

    public override void Begin()
    {
        UseUnscaledTime = true;
        Run(GoToDashboard());
    }

    /// <summary>Called when the dashboard is there.</summary>
    protected virtual void OnReachedDashboard()
    {
        Manager.LogToResults($"Success -- Reached Dashboard after {(float)Time.Now} seconds. (Acknowledged terms: {FirstOpenTermsAcknowledged})");
        Finish();
    }

    protected override void Step()
    {
        if (DashboardWasReached || ElapsedTime <= kMAX_DASHBOARD_LOAD_TIME) return;
        Fail(ReportStart());
        Active = false;
    }

    IEnumerator<Wait> GoToDashboard()
    {
        SplashHandler? splash;
        while ((splash = Scenes.Find<SplashHandler>()) is null) yield return Wait.NextFrame;
        splash.ContinueToGame();
        FirstOpenTermsAcknowledged = true;
        yield return Wait.Until(() => CloudManager.IsReady(forceCreation: true));
        yield return Wait.Until(() => SceneChecker.IsDashboardActive);
        DashboardWasReached = true;
        OnReachedDashboard();
    }

    string ReportStart() => new StringBuilder()
        .Append($"Failure -- Unable to reach dashboard after {Time.Now:F2} seconds.\n")
        .Append($"FirstOpenTermsAcknowledged: {FirstOpenTermsAcknowledged}\n")
        .Append($"Cloud state: {CloudManager.CurrentState}\n")
        .Append($"AdMediator ready: {AdMediator.IsReady}\n")
        .Append($"AdMediator state: {(AdMediator.IsCreated ? AdMediator.Instance.State : "not created")}\n")
        .Append($"RemoteConfig state: {(!RemoteConfig.IsCreated ? "not created" : RemoteConfig.IsReady ? "ready" : "not ready")}\n")
        .ToString();
}
