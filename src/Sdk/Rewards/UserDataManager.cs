namespace TovraSDK;

/// <summary>Keeps what the back end tells about the player's rewards.</summary>
public sealed partial class UserDataManager : Singleton<UserDataManager, DefaultFactory<UserDataManager>>
{
    static UserDataManager() => App.OnReset(() => UserRewardConfigUpdated = delegate { });

    /// <summary>Raised each time the back end has told them, also without a change.</summary>
    public static event Action<UserRewardConfig?> UserRewardConfigUpdated = delegate { };

    /// <summary>What it told last, if anything.</summary>
    public UserRewardConfig? UserRewardConfig
    {
        get;
        private set
        {
            field = value;
            UserRewardConfigUpdated(value);
        }
    }
}
