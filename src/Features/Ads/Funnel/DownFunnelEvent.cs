using System.Runtime.CompilerServices;

namespace TovraSDK;

/// <summary>By what the attribution service knows a milestone in one of the maker's games.</summary>
public readonly record struct NameEventTokenPair(string gameName, string eventToken);

/// <summary>Watches the player for one milestone, and tells of it the first time that it is reached.</summary>
public abstract class DownFunnelEvent : Component
{
    /// <summary>Raised when the milestone is reached; <see cref="HasTriggered"/> is true by then.</summary>
    public event Action<DownFunnelEvent> OnTriggered = delegate { };

    /// <summary>What the milestone is; for the log.</summary>
    public required string description { get; init; }

    /// <summary>The milestone's token in each game.</summary>
    public required IReadOnlyList<NameEventTokenPair> eventTokens { get; init; }

    /// <inheritdoc cref="description"/>
    public string Description => description;

    /// <summary>The milestone's token in this game; empty when it has none here.</summary>
    public string EventToken { get; private set; } = "";

    /// <summary>Whether the milestone was reached, in this run or an earlier one.</summary>
    public abstract bool HasTriggered { get; }

    /// <summary>Where the tracker keeps its record.</summary>
    protected string PrefsKey { get; private set; } = "";

    /// <summary>The tracker's logger.</summary>
    protected ICustomLogger Log { get; private set; } = null!;

    /// <summary>Whether the milestone counts in this game.</summary>
    public bool HaveTokenForCurrentGame() => EventToken != "";

    /// <summary>Called once the back end can be used: from now on the tracker watches.</summary>
    public virtual void OnEventHandlerInitialized() => Begin();

    protected override void Created()
    {
        EventToken = eventTokens.FirstOrDefault(pair => pair.gameName == GameConfig.GameName).eventToken ?? "";
        PrefsKey = $"{GetType().Name}_{EventToken}";
        Log = ULogPrefixer.Get(PrefsKey);
        if (HaveTokenForCurrentGame()) Pelmora.Engine.Log.Info($"{PrefsKey}: awake");
    }

    protected override void Destroyed()
    {
        if (HaveTokenForCurrentGame()) Pelmora.Engine.Log.Info($"{PrefsKey}: destroyed");
    }

    /// <summary>Reads the record and watches, unless there is nothing to watch for.</summary>
    protected void Begin([CallerMemberName] string source = "")
    {
        if (HaveTokenForCurrentGame())
        {
            try { ReadRecord(); }
            catch (Exception e) { Log.Log(e, source); }
        }
        if (HaveTokenForCurrentGame() && !HasTriggered) Watch();
        else Active = false;
    }

    /// <summary>Takes over what earlier runs have stored under <see cref="PrefsKey"/>.</summary>
    protected abstract void ReadRecord();

    /// <summary>Begins to listen; being switched off ends that.</summary>
    protected abstract void Watch();

    /// <summary>Tells of the milestone, once the record says that it was reached.</summary>
    protected void Trigger()
    {
        Log.LogVerbose("triggered");
        DownFunnelEventHandler.Instance.SendEvent(EventToken);
        OnTriggered(this);
    }
}
