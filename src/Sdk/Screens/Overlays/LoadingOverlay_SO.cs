namespace TovraSDK;

/// <summary>Covers the screen while something loads.</summary>
public sealed class LoadingOverlay_SO : SettingsAsset
{
    /// <summary>The template of what covers the screen.</summary>
    public required Template loadingPrefab { get; init; }

    /// <summary>Covers the screen until the answer is disposed.</summary>
    public IDisposable Create()
    {
        var overlay = loadingPrefab.Spawn();
        overlay.Active = true;
        return new DisposeAction(() => overlay.Alive()?.Destroy());
    }
}
