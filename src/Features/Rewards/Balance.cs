namespace TovraSDK;

/// <summary>
/// The player's balance as it is seen everywhere: what the back end says, less the points that are still on their way, such as the coins
/// of a level. A display asks for nothing but <see cref="Shown"/>, late in each frame.
/// </summary>
public static class Balance
{
    static readonly List<Coming> coming = [];
    static int? known;
    static Coming? visit;

    static Balance() => App.OnReset(() => Tell(null));

    /// <summary>The number to show; none while nobody knows it.</summary>
    public static int? Shown
    {
        get
        {
            if (known is not { } all) return null;
            double shown = all;
            foreach (var points in coming) shown -= points.Left;
            return Math.Max(0, (int)shown);
        }
    }

    /// <summary>Takes what the back end says. Nothing is on its way any more to somebody who has left.</summary>
    public static void Tell(UserRewardConfig? rewards)
    {
        known = rewards?.TovraPoints;
        if (rewards is null)
        {
            coming.Clear();
            visit = null;
            return;
        }
        // The points for a visit to our page are on the account at once, but come when the player has been thanked.
        var unannounced = rewards.HasFollowReward ? rewards.NotifyRewardFollowTovraReward : 0;
        if (unannounced == (visit?.Points ?? 0)) return;
        visit?.Arrive(1 / FollowButtonManager.AnimationTime);
        visit = unannounced == 0 ? null : HoldBack(unannounced);
    }

    /// <summary>Keeps points out of sight that the back end has counted already, until they arrive. Points that were taken are negative.</summary>
    public static Coming HoldBack(int points)
    {
        coming.RemoveAll(others => others.HasArrived);
        Coming held = new(points);
        coming.Add(held);
        return held;
    }

    /// <summary>Points on their way to the balance.</summary>
    public sealed class Coming(int points)
    {
        double start = double.PositiveInfinity, seconds;

        /// <summary>How many there are in all.</summary>
        public int Points => points;

        /// <summary>Whether the balance counts them now.</summary>
        public bool IsArriving => start <= Time.RealNow && !HasArrived;

        /// <summary>Whether all of them are seen in the balance.</summary>
        public bool HasArrived => points == 0 || Time.RealNow >= start + seconds;

        internal double Left => HasArrived ? 0 : points * Math.Min(1, 1 - (Time.RealNow - start) / seconds);

        /// <summary>Lets the balance count them from now on, for some seconds. It does so once.</summary>
        public void Arrive(float duration)
        {
            if (double.IsPositiveInfinity(start)) (start, seconds) = (Time.RealNow, duration);
        }
    }
}
