namespace TovraSDK;

/// <summary>The catalogue of wallets.</summary>
public sealed class LightningWalletsConfig : SettingsAsset
{
    /// <summary>The wallets, in their order; each has an id of its own.</summary>
    public required IReadOnlyList<LightningWallet> SupportedWallets { get; init; }
}
