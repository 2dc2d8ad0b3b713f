namespace TovraSDK;

// What changes while the screen is there.
public sealed partial class DashboardManager
{
    void Listen()
    {
        Log.Info("DashboardManager: Subscribed to events!");
        PlayHandler.OnDismissPopup += OnPlayDismissed;
        GameEventMessage.Sent += OnMessage;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        Auth.IdentityChanged += OnUserIdentityChanged;
    }

    void StopListening()
    {
        PlayHandler.OnDismissPopup -= OnPlayDismissed;
        GameEventMessage.Sent -= OnMessage;
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        Auth.IdentityChanged -= OnUserIdentityChanged;
    }

    async void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        Log.Info("DashboardManager: OnUserRewardConfigUpdated()");
        var isRepeat = ShowsTheSame(config, _userRewardConfig) && Auth.User.IsSame(_userSnapshot);
        (_userRewardConfig, _userSnapshot) = (config, Auth.User.Snapshot());
        if (isRepeat) return;
        // A set-up on its way may have written the old values already.
        if (!_settingUpUI) await Rebuild();
        else if (config is not null) ShowRewards(config);
    }

    async void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        _userRewardConfig = null;
        Log.Info("user identity changed; clearing previous user reward config");
        await Rebuild();
    }

    async void OnMessage(string message)
    {
        Log.Info($"DashboardHandler: OnMessage({message})");
        if (message == "dashboard") await Auth.User.ReloadAsync();
    }

    static bool ShowsTheSame(UserRewardConfig? next, UserRewardConfig? last) => next is not null && last is not null
        && next.TovraPoints == last.TovraPoints
        && next.PartyPower == last.PartyPower
        && next.StreakConfig.Points == last.StreakConfig.Points
        && QuestConfig.AreQuestsEqual(next.QuestConfig, last.QuestConfig)
        && !QuestConfig.HaveQuestsReset(next.QuestConfig, last.QuestConfig)
        && next.Multiplier.Approximately(last.Multiplier);
}
