using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>The page of the B3 wallet. It closes itself as soon as it is known that there is none, which is always; no scene has it.</summary>
public sealed class B3WalletOverview : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<B3WalletOverview>();

    public required Label walletBalance { get; init; }
    public required SceneObject walletBalanceUnavailableContainer { get; init; }
    public required Label walletAddress { get; init; }
    public required SceneObject walletAddressCopied { get; init; }
    public required Label walletPrivateKey { get; init; }
    public required SceneObject privateKeyCopied { get; init; }

    /// <summary>Copies the address; fails without a wallet.</summary>
    public void OnClipWalletAddressButtonPressed() => walletAddressCopied.Active = Clipboard.Copy(B3Wallet.GetWalletAddress());

    /// <summary>Copies the private key; fails without a wallet.</summary>
    public void OnClipPrivateKeyButtonPressed() => privateKeyCopied.Active = Clipboard.Copy(B3Wallet.GetPrivateKey());

    public void OnWalletUrlButtonPressed()
    {
        log.Log("opening the B3 page");
        log.LogEvent("b3_website_opened");
        Pelmora.Engine.Links.Open(URLs.B3);
        SoundEffects.PlayClick();
    }

    public void OnCloseButtonPressed()
    {
        Object.Active = false;
        SoundEffects.PlayClick();
    }

    /// <summary>Explains why no balance is seen.</summary>
    public void OnUnavailableBalancePressed()
    {
        Alert.Tell("Help", "Your wallet balance is not available at the moment, but your funds are secure.");
        SoundEffects.PlayClick();
    }

    public void OnResetDeprecationWarningButtonPressed() => B3Handler.ResetDeprecationWarning();

    /// <summary>Shows the balance.</summary>
    public void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        walletBalance.Text = config is null ? "N/A" : string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{config.B3Balance:F8} ETH");
        walletBalance.Object.Active = config is null or { B3Balance: > 0 };
        walletBalanceUnavailableContainer.Active = !walletBalance.Object.Active;
    }

    protected override async void Enabled()
    {
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        try
        {
            await RemoteConfig.WaitForReadyAsync();
            if (IsDestroyed || RemoteConfig.B3WalletEnabled) return;
            log.LogError("User not authorized to view B3 page. Reason: B3Wallet not enabled");
        }
        catch (Exception e)
        {
            log.Log(e, "B3WalletOverviewEnable");
            Alert.SomethingWentWrong().Show();
        }
        Object.Active = false;
    }

    protected override void Disabled() => UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
}
