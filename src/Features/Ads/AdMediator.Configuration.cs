namespace TovraSDK;

// What a game decides about its ads.
public sealed partial class AdMediator
{
    /// <summary>What a game decides about its ads: a service that comes with the mediator.</summary>
    public interface IGameConfiguration
    {
        /// <summary>Called once, when the mediator begins; the game ties its own events to it.</summary>
        void OnAdMediatorCreated(AdMediator mediator);

        /// <summary>Whether the next play begins without an ad, with a reason for the log.</summary>
        bool NextPlayIsFree(out string reason);

        /// <summary>Called when a play has begun without an ad because it was free.</summary>
        void DeductFreePlay();
    }

    /// <summary>The usual answers, for a game to begin with: no play is free.</summary>
    public abstract class DefaultConfiguration<T> : Singleton<T, DefaultFactory<T>>, IGameConfiguration where T : DefaultConfiguration<T>, new()
    {
        public abstract void OnAdMediatorCreated(AdMediator mediator);

        public virtual bool NextPlayIsFree(out string reason)
        {
            reason = "";
            if (EnvironmentHelper.IsAndroid) return false;
            if (!Auth.User.IsAuthenticated) reason = "not authenticated";
            else if (UserDataManager.IsCreated && UserDataManager.Instance.UserRewardConfig is not { TovraPoints: not 0 }) reason = "no tovra points";
            return reason != "";
        }

        public virtual void DeductFreePlay() { }
    }
}
