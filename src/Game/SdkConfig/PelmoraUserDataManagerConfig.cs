namespace Pelmora.Scripts.SdkConfig;

/// <summary>What this game earns: a full reward bar counts as a completed level, a beaten boss earns nothing by itself.</summary>
[LinkedSingleton(typeof(CloudManager))]
public sealed class PelmoraUserDataManagerConfig :
    Singleton<PelmoraUserDataManagerConfig, DefaultFactory<PelmoraUserDataManagerConfig>>, UserDataManager.IUserDataManagerConfig
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get("PelmoraUserDataConfig");

    public void OnLevelPlayed() => log.Log("OnLevelPlayed()");
}
