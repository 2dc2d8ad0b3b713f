using System.Reflection;
using EngineLog = Pelmora.Engine.Log;

namespace TovraSDK;

/// <summary>
/// Plays the app in place of a player and tells the test lab how that went. It lives from the first scene to the end of the run,
/// which comes with <see cref="Finish"/> or <see cref="Fail"/>.
/// </summary>
public abstract class BaseScenario : Component
{
    const float kALERT_FAIL_DELAY = 0.15f, ConnectionFailDelay = 0.25f;
    const int LongestReason = 128;

    bool _registeredLogCallbacks, _oldLogEnabledState;

    /// <summary>How far a scenario is. After a delayed failure the player still reads why.</summary>
    public enum ScenarioState { NotStarted, Running, Successful, DelayedFailure, Failed }

    /// <summary>How far the scenario is, or how it ended.</summary>
    public ScenarioState State { get; private set; }

    /// <summary>Whether time-outs count real time, and not the game's.</summary>
    public bool UseUnscaledTime { get; protected set; } = true;

    /// <summary>The scenario's name and number.</summary>
    public TestScenarioAttribute InfoAttribute => GetType().GetCustomAttribute<TestScenarioAttribute>()
        ?? throw new InvalidOperationException($"{GetType().Name} has no number.");

    /// <inheritdoc cref="TestScenarioAttribute.ScenarioNum"/>
    public int ScenarioNum => InfoAttribute.ScenarioNum;

    /// <summary>The seconds since the start of the application by which time-outs are measured.</summary>
    public double ElapsedTime => UseUnscaledTime ? Time.SinceStart : Time.Now;

    /// <summary>The lab that drives this run.</summary>
    protected static TestLabManager Manager => TestLoops.TestLabManager;

    /// <summary>The scenario's own logger.</summary>
    protected ICustomLogger Log => field ??= ULogPrefixer.Get(GetType().Name);

    /// <summary>What the scenario does.</summary>
    public abstract void Begin();

    /// <summary>Ends the scenario, as successful unless it has failed.</summary>
    public void Finish()
    {
        try
        {
            Active = false;
            Log.Log($"finishing scenario {ScenarioNum}");
            ListenForErrorMessagesFromLog(false);
            if (State is ScenarioState.DelayedFailure or ScenarioState.Failed) Log.LogWarning($"Scenario finished with state {State}");
            else State = ScenarioState.Successful;
            Manager.NotifyHarnessTestIsComplete();
            Object.Active = false;
        }
        catch (Exception e)
        {
            Log.LogError($"exception finishing scenario: {e}");
            AppUtil.ExitGame();
            Manager.NotifyHarnessTestIsComplete();
        }
    }

    protected override void Started()
    {
        if (!TestLoops.IsTestScenario || TestLoops.ScenarioNum != ScenarioNum)
        {
            Destroy();
            return;
        }
        CheckNetworkHandler.OnConnectionLost += NetworkConnectionWasLost;
        Object.Keep();
        Log.Log("beginning scenario");
        if (SkipScenarioAttribute.ShouldSkipScenario(this))
        {
            var skipped = $"Scenario {ScenarioNum} is skipped for this app";
            Manager.LogToResults(skipped);
            Log.Log(skipped);
            Finish();
            return;
        }
        State = ScenarioState.Running;
        Begin();
    }

    protected override void Disabled() => CheckNetworkHandler.OnConnectionLost -= NetworkConnectionWasLost;

    // What makes a scenario fail, and how it ends then.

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
        Log.LogError($"[Scenario {ScenarioNum} failed]: received error message: {message}");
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
