namespace TovraSDK;

/// <summary>By what the service that looks at ads knows this app, for each platform; secrets.</summary>
[ResourceLocation("SerializedGameConfig")]
public sealed class SerializedGameConfig : LazySettingsAssetSingleton<SerializedGameConfig>
{
    public string adQualityApiKeyAndroid { get; init; } = "";

    public string adQualityApiKeyIos { get; init; } = "";

    /// <summary>The key for the platform on which the app runs.</summary>
    public string AdQualityApiKey => EnvironmentHelper.IsAndroid ? adQualityApiKeyAndroid
        : EnvironmentHelper.IsIos ? adQualityApiKeyIos
        : throw new InvalidOperationException("SerializedGameConfig: Unsupported platform for ad quality API Key retrieval.");

    /// <summary>Writes an error where the key is missing.</summary>
    public void ValidateConfiguration()
    {
        if (string.IsNullOrEmpty(AdQualityApiKey)) Log.Error("GameConfig: Missing ad quality API Key!");
    }
}
