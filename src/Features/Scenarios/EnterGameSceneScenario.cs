namespace TovraSDK;

/// <summary>Goes to the dashboard, presses Play and enters the game; what a scenario in the game begins with.</summary>
public abstract class EnterGameSceneScenario : LoadToDashboardScenario
{
    const float kMAX_WAIT_TIME_FOR_GAME = 60;

    /// <summary>Whether the game is there.</summary>
    public bool GameWasEntered { get; private set; }

    /// <summary>Called before Play is pressed.</summary>
    protected abstract void BeforePressingPlay();

    /// <summary>Called when the game is there.</summary>
    protected virtual void AfterEnteredGame()
    {
        Manager.LogToResults($"SUCCESS - Entered game after {Time.Now:F2} seconds");
        Finish();
    }

    protected override void OnReachedDashboard() => Run(Play());

    protected override void Step()
    {
        base.Step();
        if (!Active || GameWasEntered || ElapsedTime <= kMAX_WAIT_TIME_FOR_GAME) return;
        Manager.LogToResults($"Failure -- Unable to reach game after {(float)Time.Now} seconds. " +
            $"(Acknowledged terms: {FirstOpenTermsAcknowledged}, reached dashboard {DashboardWasReached})");
        Fail($"couldn't reach game after {Time.Now:F2} seconds");
        Active = false;
    }

    IEnumerator<Wait> Play()
    {
        yield return Wait.While(() => SceneChecker.IsLoading);
        if (Scenes.Find<DashboardManager>() is not { } dashboard)
        {
            Manager.LogToResults($"Failure -- couldn't find {nameof(DashboardManager)} as expected. Time: {Time.Now:F2} seconds");
            Fail("couldn't find DashboardManager");
            yield break;
        }
        while (!TermsAgreement.Instance.AreTermsAgreed) yield return Wait.NextFrame;
        BeforePressingPlay();
        var listened = ErrorMessagesFailScenario;
        ErrorMessagesFailScenario = true;
        dashboard.OnPlayButtonPressed();
        yield return Wait.Seconds(1);
        yield return Wait.Until(() => !SceneChecker.IsLoading && SceneChecker.IsInGameScene);
        ErrorMessagesFailScenario = listened;
        GameWasEntered = true;
        AfterEnteredGame();
    }
}
