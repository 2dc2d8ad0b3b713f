namespace TovraSDK;

/// <summary>Shows the wallet that the player has chosen, with a button to confirm it.</summary>
public sealed class LightningCashOutSummary : Component
{
    Action? primaryClick;

    /// <summary>Holds the wallet's row.</summary>
    public required SceneObject container { get; init; }

    /// <summary>Shows a wallet, and what it will get, in place of the one before.</summary>
    public void Setup(LightningWallet wallet, string? amount, Action primaryClickCallback, Action? secondaryClickCallback, string currencyName = "Bitcoin")
    {
        primaryClick = primaryClickCallback;
        container.DestroyAllChildren();
        LightningWalletOptionDisplay.BuildWalletOptionDisplay(wallet.SummaryTemplate, container,
            new("Summary", wallet, primaryClickCallback, CurrencyName: currencyName, CurrencyAmount: amount, SecondaryCallback: secondaryClickCallback));
    }

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    /// <summary>The player confirms.</summary>
    public void OnButtonClicked() => primaryClick?.Invoke();
}
