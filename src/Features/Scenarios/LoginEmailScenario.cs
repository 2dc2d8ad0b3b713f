namespace TovraSDK;

/// <summary>
/// Signs in to the account whose address and password the environment of the run names: <c>PELMORA_TEST_EMAIL</c> and
/// <c>PELMORA_TEST_PASSWORD</c>.
/// </summary>
[TestScenario("login.email", 2, addToLoopsRuntime: false)]
public class LoginEmailScenario : LoadToDashboardScenario
{
    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(100);

    bool _emailLoginAttempted;

    /// <summary>The seconds that it may take, from the start of the application.</summary>
    protected virtual float ScenarioDuration => 50;

    public override void Begin()
    {
        ErrorMessagesFailScenario = true;
        base.Begin();
    }

    /// <summary>Called when the sign-in has ended.</summary>
    protected virtual void OnLoginFinished()
    {
        if (Auth.User.IsStandardAccount)
        {
            Manager.LogToResults($"Success! -- Able to log in after {Time.Now} seconds.");
            Finish();
        }
        else Fail($"still {(EnvironmentHelper.IsLimitedAccountEnabled ? "signed in as limited account" : "signed out")} after email login attempt");
    }

    protected override void OnReachedDashboard() => SignIn();

    protected override void Step()
    {
        base.Step();
        if (State != ScenarioState.Running || ElapsedTime <= ScenarioDuration) return;
        Manager.LogToResults($"FAILURE -- Unable to log in after {Time.Now} seconds. (FirstOpenTermsAcknowledged: {FirstOpenTermsAcknowledged}, " +
            $"DashboardReached: {DashboardWasReached}, EmailLoginAttempted: {_emailLoginAttempted}");
        Fail("the sign-in took too long");
        Active = false;
    }

    async void SignIn()
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            await CloudManager.WaitForReadyAsync(token, forceCreation: true);
            // Only now could a player do it. An answer for the guest that came after the sign-in would be logged as an error.
            while (SceneChecker.IsLoading || UserDataManager.Instance.IsUserRewardConfigUpdateInFlight) await Task.Delay(pause, App.Clock, token);
            if (Auth.User.IsStandardAccount)
            {
                Manager.LogToResults("unexpectedly already signed in as standard account. Signing out first");
                await Auth.User.SignOutAsync();
            }
            _emailLoginAttempted = true;
            CredentialHandler.Instance!.Login(Setting("PELMORA_TEST_EMAIL"), Setting("PELMORA_TEST_PASSWORD"));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Fail($"Auth error: {e.Message}");
        }
        while (!token.IsCancellationRequested && !Auth.User.IsStandardAccount) await Task.Delay(pause, App.Clock);
        if (token.IsCancellationRequested) return;
        Active = false;
        OnLoginFinished();
    }

    static string Setting(string name) => Environment.GetEnvironmentVariable(name) ?? throw new InvalidOperationException($"{name} isn't set.");
}
