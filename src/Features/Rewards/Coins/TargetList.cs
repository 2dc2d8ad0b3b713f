using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

/// <summary>All counters to which coins can fly. Each kind of coin goes to the one with the lowest order.</summary>
public sealed class TargetList : Singleton<TargetList, DefaultFactory<TargetList>>
{
    readonly TargetTracker<TovraCoinTarget> _tovraPointCoinTargets = new("TovraPointCoinTarget");
    readonly TargetTracker<StreakCoinTarget> _streakCoinTargets = new("StreakCoinTarget");

    protected override bool RegisterAsService => false;

    /// <summary>Lets coins of points fly to a counter.</summary>
    public static void AddTovraPointCoinTarget(TovraCoinTarget target, int order) => Instance._tovraPointCoinTargets.AddTarget(target, order);

    /// <summary>Lets coins of points fly to a counter no longer.</summary>
    public static void RemoveTovraPointCoinTarget(TovraCoinTarget target)
    {
        if (IsCreated && !IsShuttingDown) Instance._tovraPointCoinTargets.RemoveTarget(target);
    }

    /// <summary>Where coins of points fly to now, if anywhere.</summary>
    public static bool GetTargetTovraPointCoin([NotNullWhen(true)] out TovraCoinTarget? target) => Instance._tovraPointCoinTargets.GetTarget(out target);

    /// <summary>Lets coins of the streak fly to a counter.</summary>
    public static void AddStreakCoinTarget(StreakCoinTarget target, int order) => Instance._streakCoinTargets.AddTarget(target, order);

    /// <summary>Lets coins of the streak fly to a counter no longer.</summary>
    public static void RemoveStreakCoinTarget(StreakCoinTarget target)
    {
        if (IsCreated && !IsShuttingDown) Instance._streakCoinTargets.RemoveTarget(target);
    }

    /// <summary>Where coins of the streak fly to now, if anywhere.</summary>
    public static bool GetTargetStreakCoin([NotNullWhen(true)] out StreakCoinTarget? target) => Instance._streakCoinTargets.GetTarget(out target);

    /// <summary>The counters of one kind, the lowest order first; of the same order, the one that came first.</summary>
    public sealed class TargetTracker<T>(string listName) where T : TrackedTarget
    {
        readonly List<(T Target, int Order)> targets = [];

        /// <summary>Enters a counter in the list.</summary>
        public void AddTarget(T target, int order)
        {
            var place = targets.FindIndex(other => other.Order > order);
            targets.Insert(place < 0 ? targets.Count : place, (target, order));
        }

        /// <summary>Takes a counter out of the list.</summary>
        public void RemoveTarget(T target) => targets.RemoveAll(entry => entry.Target == target);

        /// <summary>Finds the counter to which coins fly, if there is any.</summary>
        public bool GetTarget([NotNullWhen(true)] out T? target)
        {
            target = null;
            while (App.Running && targets.Count > 0 && (target = targets[0].Target.Alive()) is null)
            {
                Log.Error($"a null entry was found in the {listName} target list. Make sure these are being removed properly.");
                targets.RemoveAt(0);
            }
            return target is not null;
        }
    }
}
