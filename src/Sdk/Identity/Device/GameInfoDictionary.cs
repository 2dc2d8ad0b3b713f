namespace TovraSDK;

/// <summary>What web pages are told about the app.</summary>
public static class GameInfoDictionary
{
    /// <summary>The facts about the app, and more of the caller's own; a key that is there already is an error.</summary>
    public static Dictionary<string, string> GetGameInfo(IReadOnlyDictionary<string, string>? optionalParameters = null)
    {
        Dictionary<string, string> info = new()
        {
            ["appId"] = Device.BundleId,
            ["appVersion"] = App.Version,
            ["sdkVersion"] = GameConfig.SDKversion,
            ["gameId"] = GameConfig.GameIDString,
            ["platform"] = GameConfig.GamePlatform,
        };
        foreach (var (key, value) in optionalParameters ?? new Dictionary<string, string>()) info.Add(key, value);
        return info;
    }
}
