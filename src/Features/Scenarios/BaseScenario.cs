using System.Reflection;

namespace TovraSDK;

/// <summary>
/// Plays the app in place of a player and tells the test lab how that went. It lives from the first scene to the end of the run,
/// which comes with <see cref="Finish"/> or <see cref="Fail"/>.
/// </summary>
public abstract partial class BaseScenario : Component
{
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
    protected ICustomLogger Log { get; private set; } = null!;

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

    /// <inheritdoc/>
    protected override void Started()
    {
        if (!TestLoops.IsTestScenario || TestLoops.ScenarioNum != ScenarioNum)
        {
            Destroy();
            return;
        }
        CheckNetworkHandler.OnConnectionLost += NetworkConnectionWasLost;
        Log = ULogPrefixer.Get(GetType().Name);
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

    /// <inheritdoc/>
    protected override void Disabled() => CheckNetworkHandler.OnConnectionLost -= NetworkConnectionWasLost;
}
