using EngineLog = Pelmora.Engine.Log;

namespace TovraSDK;

// What makes a scenario fail, and how it ends then.
public abstract partial class BaseScenario
{
    const float kALERT_FAIL_DELAY = 0.15f, ConnectionFailDelay = 0.25f;
    const int LongestReason = 128;

    bool _registeredLogCallbacks, _oldLogEnabledState;

    /// <summary>Whether a failure is shown for a moment before it ends the run.</summary>
    public bool FailIsDelayed { get; protected set; } = true;

    /// <summary>Whether the scenario fails when the back end can't be reached any more.</summary>
    public bool LostConnectionFailsScenario { get; protected set; } = true;

    /// <summary>Whether the scenario fails at the next error in the log, also one that only ended a callback.</summary>
    public bool ErrorMessagesFailScenario { get => _registeredLogCallbacks; set => ListenForErrorMessagesFromLog(value); }

    /// <summary>Ends the scenario as failed, unless it was successful before.</summary>
    public virtual void Fail(string reason)
    {
        if (State == ScenarioState.Successful) return;
        if (FailIsDelayed)
        {
            Manager.LogToResults($"FAILED (delay) -- {reason}");
            State = ScenarioState.DelayedFailure;
            Run(WaitAndThenFail(kALERT_FAIL_DELAY, reason, alert: true));
        }
        else
        {
            Manager.LogToResults($"FAILED -- {reason}");
            FailImmediately();
        }
    }

    /// <summary>Ends the run with the failure.</summary>
    public void FailImmediately()
    {
        try
        {
            State = ScenarioState.Failed;
            ListenForErrorMessagesFromLog(false);
            Log.LogWarning($"failing scenario {ScenarioNum}");
            CrashReportCustomKeys.ListCurrentlySetKeys();
            OnFailed();
            Object.Active = false;
            Destroy();
        }
        finally
        {
            Manager.NotifyHarnessTestIsComplete();
        }
    }

    /// <summary>Called when the scenario has failed for good.</summary>
    protected virtual void OnFailed() { }

    /// <summary>Whether an error in the log makes the scenario fail.</summary>
    protected virtual bool ShouldErrorFailScenario(string message) =>
        !message.Contains("DownFunnelEventHandler") && !message.Contains("AssetBundle.Unload could not complete")
        && State is ScenarioState.NotStarted or ScenarioState.Running;

    /// <summary>Begins or ceases to take errors in the log for failures; the log is on meanwhile.</summary>
    protected void ListenForErrorMessagesFromLog(bool shouldRegister)
    {
        if (shouldRegister == _registeredLogCallbacks) return;
        _registeredLogCallbacks = shouldRegister;
        if (shouldRegister)
        {
            (_oldLogEnabledState, EngineLog.On) = (EngineLog.On, true);
            EngineLog.Written += OnWritten;
        }
        else
        {
            EngineLog.On = _oldLogEnabledState;
            EngineLog.Written -= OnWritten;
        }
    }

    /// <summary>Ends the run with a failure after some real time: the alert may be what stops the game's.</summary>
    protected IEnumerator<Wait> WaitAndThenFail(float time, string reason, bool alert)
    {
        if (alert)
        {
            var shown = reason.Length > LongestReason ? reason[..LongestReason] : reason;
            new Alert($"Scenario {ScenarioNum} failed", $"reason: {shown}", cancelable: false).Show();
        }
        yield return Wait.RealSeconds(time);
        FailImmediately();
    }

    // Any thread can write, and several errors can be on their way before the first one is taken.
    void OnWritten(LogLevel level, string message)
    {
        if (level != LogLevel.Error) return;
        MainThread.Post(() =>
        {
            if (_registeredLogCallbacks) OnReceivedLogMessage(message);
        });
    }

    void OnReceivedLogMessage(string message)
    {
        if (!ShouldErrorFailScenario(message)) return;
        ListenForErrorMessagesFromLog(false); // What is written next is no failure of its own.
        Manager.LogToResults($"Failure -- received an exception after {Time.Now:F2} seconds: {message}");
        ULog.LogError($"[Scenario {TestLoops.ScenarioNum} failed]: received error message: {message}");
        Fail($"exception: {message}");
    }

    void NetworkConnectionWasLost()
    {
        if (!LostConnectionFailsScenario) return;
        const string reason = "Network connection was lost";
        EngineLog.Info("network connection lost, setting timed fail");
        Manager.LogToResults($"FAILED (delay) -- {reason}");
        Run(WaitAndThenFail(ConnectionFailDelay, reason, alert: false));
    }
}
