/*
 * Counts completed levels over several runs and calls Trigger when the count reaches
 * triggerThreshold. ReadRecord restores the count, Watch and Disabled attach and detach
 * OnLevelComplete, and that handler counts, saves and finally sets Active to false.
 */
using System.Text.Json.Serialization.Metadata;

namespace TovraSDK;

/// <summary>Tells when the player has completed a number of levels.</summary>
public sealed class LevelCompletedTracker : DownFunnelEvent
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LevelCompletedTracker>();

    /// <summary>
    /// A mutable struct that is loaded and counted in place, so the field can't be readonly, and
    /// changes to a copy would be lost.
    /// </summary>
    PersistentData _persistent;

    internal struct PersistentData : IStored<PersistentData>
    {
        public bool triggered;
        public int completedSoFar;

        public static JsonTypeInfo<PersistentData> Format => FunnelFormat.Default.LevelCompletedTracker;
    }

    /// <summary>How many levels it takes.</summary>
    public required int triggerThreshold { get; init; }

    /// <summary>Whether only the levels of players with an account of their own count.</summary>
    public bool mustBeSignedIn { get; init; }

    public override bool HasTriggered => _persistent.triggered;

    public override void OnEventHandlerInitialized()
    {
        if (!HaveTokenForCurrentGame()) Log.LogVerbose("no token for this event and game");
        base.OnEventHandlerInitialized();
    }

    protected override void ReadRecord() => _persistent.LoadStructFromPrefs(PrefsKey);

    protected override void Watch() => UserDataManager.OnLevelComplete += OnLevelComplete;

    protected override void Disabled() => UserDataManager.OnLevelComplete -= OnLevelComplete;

    void OnLevelComplete(LevelCompletedResult? result)
    {
        try
        {
            // Levels that don't count leave the record untouched; they aren't added later when the
            // player signs in.
            if (mustBeSignedIn && Auth.User.IsLimitedAccount) return;
            _persistent.completedSoFar++;
            // With a threshold of 3, the first two levels only save counts of 1 and 2, and the
            // third sets the flag and goes on to Trigger.
            _persistent.triggered = _persistent.completedSoFar >= triggerThreshold;
            _persistent.SaveStructToPrefs(PrefsKey);
            if (!HasTriggered) return;
            Trigger();
            Active = false;
        }
        catch (Exception e)
        {
            log.Log(e, "LevelCompletedTracker:OnLevelComplete");
        }
    }
}
