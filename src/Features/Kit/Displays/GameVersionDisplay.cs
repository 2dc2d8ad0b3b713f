namespace TovraSDK;

/// <summary>Shows the versions of the app and of the reward layer.</summary>
public sealed class GameVersionDisplay : Component
{
    public required Label versionText { get; init; }

    /// <summary>Whether the text says that it is a version.</summary>
    public bool includeVersionPrefix { get; init; } = true;

    protected override void Started() =>
        versionText.Text = $"{(includeVersionPrefix ? "Version: " : "")}{App.Version}({GameConfig.BuildNumber}) SDK: {GameConfig.SDKversion}";
}
