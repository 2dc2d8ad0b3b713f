namespace TovraSDK;

/// <summary>Tells the scene how far the player has come on the way to a cash-out.</summary>
public sealed class CashOutProgressUI : Component
{
    public Signal onAccountSetup { get; init; } = new();
    public Signal onChoosePlatform { get; init; } = new();
    public Signal onChooseCurrency { get; init; } = new();
    public Signal onVerify { get; init; } = new();
    public Signal onCashOutStep { get; init; } = new();

    /// <summary>The way begins with signing in.</summary>
    public Signal authRequired { get; init; } = new();

    /// <summary>The player is signed in already.</summary>
    public Signal noAuthRequired { get; init; } = new();

    public void SetAccountSetup() => onAccountSetup.Raise();

    public void SetChoosePlatform() => onChoosePlatform.Raise();

    public void SetChooseCurrency() => onChooseCurrency.Raise();

    public void SetVerify() => onVerify.Raise();

    public void SetCashOut() => onCashOutStep.Raise();

    public void SetAuthRequired(bool tf) => (tf ? authRequired : noAuthRequired).Raise();
}
