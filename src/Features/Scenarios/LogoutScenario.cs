namespace TovraSDK;

/// <summary>Signs out of the standard account that an earlier run has signed in to.</summary>
[TestScenario("logout.email", 3, addToLoopsRuntime: false)]
public sealed class LogoutScenario : LoadToDashboardScenario
{
    const float kTIMEOUT = 10;

    protected override void OnReachedDashboard()
    {
        ErrorMessagesFailScenario = true;
        if (Auth.User.IsLimitedAccount) Fail("reached dashboard, but not signed in to standard account. Maybe previous scenario failed");
        else Run(SignOut());
    }

    IEnumerator<Wait> SignOut()
    {
        // Only now could a player do it; what the dashboard asks for is there, and no answer comes for somebody who has left.
        yield return Wait.While(() => SceneChecker.IsLoading);
        var (start, wasTold) = (Time.Now, false);
        Auth.IdentityChanged += Hear;
        var leaving = Auth.User.SwitchToLimitedAccountAsync();
        yield return Wait.Until(() => leaving.IsCompleted || HasTimedOut());
        if (leaving.IsFaulted) Log.Log(leaving.Exception, nameof(SignOut));
        yield return Wait.NextFrame;
        yield return Wait.Until(() => (Auth.User.IsLimitedAccount && wasTold) || HasTimedOut());
        Auth.IdentityChanged -= Hear;

        if (!Auth.User.IsLimitedAccount)
        {
            Manager.LogToResults($"FAILED -- attempted to sign out of Tovra account, but still signed in; timed out {HasTimedOut()}");
            Fail($"still signed in after signing out; timed out {HasTimedOut()}");
        }
        else if (wasTold)
        {
            Manager.LogToResults($"SUCCESS -- signed out after {Time.Now - start:F2} seconds ({Time.Now:F2} sec total)");
            Finish();
        }
        else
        {
            Manager.LogToResults("FAILED -- signed out, but UI wasn't configured");
            Fail("didn't receive UI configure event");
        }

        void Hear(Auth.IProxyUser user) => wasTold = true;
        bool HasTimedOut() => Time.Now - start >= kTIMEOUT;
    }
}
