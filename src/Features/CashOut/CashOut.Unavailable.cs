using System.Globalization;

namespace TovraSDK;

// Why no cash-out is possible now, and how the last one stands.
public sealed partial class CashOut
{
    /// <summary>Shows why no cash-out is possible.</summary>
    public void HandleCashoutUnavailableCodeResult(string errorCode)
    {
        try
        {
            OnCashoutUnavailable(true, CurrentPlatform);
            Show(errorCode);
        }
        catch (OperationCanceledException) { }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleCashoutUnavailableCodeResult));
        }
    }

    void Show(string code)
    {
        switch (code)
        {
            case "belowMinimumPoints" or "BELOW_MINIMUM_POINTS":
                progressUI.onChoosePlatform.Raise();
                OnBelowMinimumPoints();
                break;
            case "TOO_SOON":
                progressUI.onCashOutStep.Raise();
                ShowLast(UserDataManager.Instance.LastUserCashoutConfig!.LastCashOut!);
                break;
            case "NO_AUTH":
                progressUI.onAccountSetup.Raise();
                OnNoAuth();
                break;
            case "NONE":
                progressUI.onChooseCurrency.Raise();
                break;
            case "emailAlreadyUsed":
                OnCashoutUnavailable(false, CurrentPlatform);
                OnEmailAlreadyUsed();
                break;
            case "emailAccountClosed":
                OnEmailAccountClosed();
                break;
            case "emailTooSoon":
                progressUI.onCashOutStep.Raise();
                OnEmailTooSoon();
                break;
            case "tooSoon":
                progressUI.onCashOutStep.Raise();
                OnTooSoon();
                break;
            default:
                progressUI.onChooseCurrency.Raise();
                OnDefault();
                break;
        }
    }

    void ShowLast(LastCashOut last)
    {
        switch (last.Status)
        {
            case "PENDING":
                ShowOnItsWay(last, last.Platform == Lightning ? "wallet" : null);
                OnCashOutProcessing();
                break;
            case "PENDING_LIGHTNING":
                lightningCashOut.Setup(SupportedWallets, userRewardConfig);
                lightningCashOut.BuildPendingUI();
                OnPendingLightning();
                break;
            default:
                ShowArrived(last);
                if (last.UserNotified) OnTooSoon();
                else OnCashOutProcessed();
                break;
        }
    }

    void ShowArrived(LastCashOut last)
    {
        var amount = string.IsNullOrEmpty(last.CryptoAmount) ? $"{last.AmountBTC} BTC" : $"{last.CryptoAmount} {last.CryptoSymbol}";
        var date = last.Date.ToString("MMMM dd, yyyy", CultureInfo.InvariantCulture);
        CompleteTitle.Text = LastCashOutAmount.Text = amount;
        if (last.Platform == Lightning)
        {
            CompleteBody.Text = $"was sent to your lightning wallet on {date}";
            LastCashOutBody.Text = $"was sent to your lightning wallet on {date}.";
            LastCashOutSubtext.Text = "Look out for a confirmation email with further details.";
        }
        else
        {
            CompleteBody.Text = $"was sent to your {last.Platform} account (<color=yellow>{last.CashOutEmail}</color>) on {date}.";
            LastCashOutBody.Text = $"was sent to your {last.Platform} address on {date}.";
            LastCashOutSubtext.Text = $"You will receive an email from {last.Platform} with a link to complete the process.";
        }
    }
}
