namespace TovraSDK;

// The request, and what the back end answers to it.
public sealed partial class CashOut
{
    /// <summary>Asks the back end for the cash-out that the player has chosen.</summary>
    public async void RedeemLoyaltyPoints()
    {
        ToggleLoading(true);
        var player = Auth.User.Snapshot();
        try
        {
            var reply = await CloudFunctions.CallHttpsFunctionAsync("tovrasdk-redeemTovraPoints", Request(), CloudFunctions.Paying);
            if (IsStillFor(player)) HandleRedeemResult(reply.Values);
        }
        catch (Exception e)
        {
            log.Log(e, nameof(RedeemLoyaltyPoints));
            if (e.IsExit() || !IsStillFor(player)) return;
            Tell("Cashout Failed", "Oops..something went wrong on our end. Please try again.", "Try Again");
            ToggleLoading(false);
        }
    }

    /// <summary>Does what the back end's answer asks for.</summary>
    public void HandleRedeemResult(IReadOnlyDictionary<string, object?> resultData)
    {
        var goesOn = false;
        try
        {
            var result = ActionRequestResult.From(resultData);
            log.Log($"CashoutRequestResult: {result.Action}");
            goesOn = Handle(result);
        }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleRedeemResult));
        }
        if (!goesOn) ToggleLoading(false);
    }

    /// <summary>The back end couldn't do it.</summary>
    public void HandleInternalServerErrorAction(ActionRequestResult result) =>
        Tell("Something Went Wrong", "We were unable to process cash out. Please try again.", "Try Again");

    /// <summary>There have been too many tries.</summary>
    public void HandleRetriesExhausted()
    {
        log.Log("User tried too many times. Needs to wait a little before trying again.");
        Tell("Too Many Tries", "Please wait a while before trying again.", "Okay");
    }

    /// <summary>The player has to say where they live.</summary>
    public void HandleCountryVerification()
    {
        log.Log("User needs to verify their country of residence.");
        OnNoCountry();
    }

    /// <summary>Lets the player type the code that was mailed; answers whether that is possible.</summary>
    public bool HandleCashoutEmailVerificationAction(ActionRequestResult result)
    {
        try
        {
            var screen = VerificationHandler.Instance!;
            var code = new CashOutVerification(screen, result, CashOutVerificationCompletedAndCashOutCreated);
            var views = UIController.Instance!;
            views.DisableObjectWhenHidden(UIController.View.CashOut, false); // It goes on below the code.
            views.ChangeHideAnimation(UIController.View.CashOut, UIController.HideAnimation.ToTop);
            views.ChangeShowAnimation(UIController.View.Verification, UIController.ShowAnimation.FromBottom);
            screen.Show(code);
            return true;
        }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleCashoutEmailVerificationAction));
            return false;
        }
    }

    /// <summary>Whether the player goes on to wait, because a cash-out was made or a code is asked for.</summary>
    bool Handle(ActionRequestResult result)
    {
        switch (result.Action)
        {
            case "cashoutCreated":
                progressUI.onCashOutStep.Raise();
                HandleCashoutCreatedAction();
                RedirectToLightningWalletIfNeeded(result);
                return true;
            case { } action when CashOutVerification.AsksForCode(action):
                progressUI.onVerify.Raise();
                return HandleCashoutEmailVerificationAction(result);
            case "countryVerification":
                progressUI.onVerify.Raise();
                HandleCountryVerification();
                return false;
            case "retriesExhausted":
                HandleRetriesExhausted();
                return false;
            case "internalError":
                HandleInternalServerErrorAction(result);
                return false;
            case "invalidEmail":
                OnInvalidEmail(true, CurrentPlatform);
                return false;
            case "belowMinimumPoints" or "tooSoon" or "unavailable":
                HandleCashoutUnavailableCodeResult(result.Action);
                DashboardManager.Instance?.RefreshUI(updateUrc: true); // It still offers a cash-out.
                return false;
            case "emailAlreadyUsed" or "emailAccountClosed" or "emailTooSoon":
                HandleCashoutUnavailableCodeResult(result.Action);
                return false;
            default:
                OnDefault();
                return false;
        }
    }

    Dictionary<string, object?> Request()
    {
        Dictionary<string, object?> data = new()
        {
            ["email"] = EmailInputField.Text.ToLowerInvariant(),
            ["currency"] = CurrentCurrency.symbol,
            ["transferVia"] = CurrentPlatform.name.ToUpperInvariant(),
        };
        if (lightningCashOut.SelectedLightningWallet is { } wallet)
        {
            var promoted = lightningCashOut.IsPromotedWallet(wallet, out _, out var recommended);
            data["walletId"] = wallet.WalletID;
            data["recentlyInstalled"] = wallet.IsRecentlyInstalled().ToString();
            data["promoted"] = promoted.ToString();
            data["recommended"] = recommended.ToString();
        }
        return data;
    }

    bool IsStillFor(Auth.UserSnapshot player) => !IsDestroyed && Auth.User.IsSame(player);

    static void Tell(string title, string message, string button) =>
        new Alert(title, message, cancelable: true).SetPositiveButton(button, null, dismissOnClick: true).Show();
}
