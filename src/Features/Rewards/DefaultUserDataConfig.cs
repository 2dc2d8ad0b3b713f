namespace TovraSDK;

public sealed partial class UserDataManager
{
    /// <summary>For games that decide nothing themselves: each level and each full reward bar is reported.</summary>
    public sealed class DefaultUserDataConfig : IUserDataManagerConfig
    {
        /// <inheritdoc/>
        public void OnLevelPlayed() => Report("OnLevelPlayed() - reporting level completion...", "DefaultUserConfig:OnLevelPlayed()");

        /// <inheritdoc/>
        public void RewardPoints() => Report("RewardPoints() - User just got a reward!", "DefaultUserDataConfig:RewardPoints()");

        static async void Report(string line, string source)
        {
            log.Log($"DefaultUserDataConfig: {line}");
            try { await Instance.ReportLevelCompleted(); }
            catch (Exception e) { log.Log(e, source); }
        }
    }
}
