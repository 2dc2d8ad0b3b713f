namespace Pelmora.Scripts.SdkConfig;

/// <summary>What this game earns: a full reward bar counts as a completed level, a won stage earns nothing by itself.</summary>
[LinkedSingleton(typeof(CloudManager))]
public sealed class PelmoraUserDataManagerConfig :
    Singleton<PelmoraUserDataManagerConfig, DefaultFactory<PelmoraUserDataManagerConfig>>, UserDataManager.IUserDataManagerConfig
{
    /// <summary>Reports the completed levels.</summary>
    public static UserDataManager.DefaultUserDataConfig DefaultConfig { get; } = new();

    /// <inheritdoc/>
    public void OnLevelPlayed() => ULog.Log("PelmoraUserDataConfig: OnLevelPlayed()");

    /// <inheritdoc/>
    public void RewardPoints() => DefaultConfig.RewardPoints();
}
