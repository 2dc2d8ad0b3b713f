namespace TovraSDK;

// A cash-out has been made: it is on its way, then it arrives.
public sealed partial class CashOut
{
    /// <summary>Tells all that a cash-out is on its way; one by Lightning first needs the player's wallet.</summary>
    public async void HandleCashoutCreatedAction()
    {
        try
        {
            var config = await UserDataManager.Instance.UpdateUserCashoutConfig();
            if (IsDestroyed) return;
            if (config?.LastCashOut?.Status == "PENDING_LIGHTNING")
            {
                await SetupUI();
                return;
            }
            OnCashoutComplete(false, CurrentPlatform);
            if (config is null) ShowOnItsWay(null);
            else SendNotification();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleCashoutCreatedAction));
        }
    }

    /// <summary>The code was right, and the cash-out has been made.</summary>
    public void CashOutVerificationCompletedAndCashOutCreated(ActionRequestResult result)
    {
        progressUI.onCashOutStep.Raise();
        RedirectToLightningWalletIfNeeded(result);
    }

    /// <summary>Hands a cash-out to the Lightning wallet that the player has chosen, if it is one for a wallet.</summary>
    public void RedirectToLightningWalletIfNeeded(ActionRequestResult result)
    {
        if (string.IsNullOrEmpty(result.Lnurl)) return;
        var wallet = lightningCashOut.SelectedLightningWallet;
        if (wallet?.IsRecentlyInstalled() == true)
        {
            var promoted = lightningCashOut.IsPromotedWallet(wallet, out _, out var recommended);
            AnalyticsEvents.SendLnWalletRecentlyInstalled(wallet, promoted, recommended);
        }
        log.Log($"opening the wallet; action: {result.Action}, email: {result.Email}");
        try
        {
            lightningCashOut.HandleLNURL(result.Lnurl, null);
        }
        finally
        {
            if (wallet is not null)
            {
                var promoted = lightningCashOut.IsPromotedWallet(wallet, out _, out var recommended);
                AnalyticsEvents.SendLnWalletLaunched(wallet, promoted, recommended, cashoutIsPending: false);
            }
        }
    }

    /// <summary>Asks what is on its way, and shows it.</summary>
    public async void SetCashOutProcessingUI()
    {
        var config = await UserDataManager.Instance.UpdateUserCashoutConfig();
        if (!IsDestroyed) ShowOnItsWay(config?.LastCashOut);
    }

    /// <summary>Shows what is on its way, and has the device tell the player when the next cash-out is possible.</summary>
    public void SendNotification()
    {
        var config = UserDataManager.Instance.LastUserCashoutConfig!;
        ShowOnItsWay(config.LastCashOut);
        var next = DateTimeOffset.FromUnixTimeMilliseconds(config.NextCashoutAvailableAt);
        if (next > App.Clock.GetUtcNow()) NotificationHandler.SendNotification(NotificationHandler.NotificationId.CashOutAvailable, next.LocalDateTime);
    }

    /// <summary>The player has seen that the last cash-out has arrived.</summary>
    public void OnCashOutCompleteButtonPressed()
    {
        SoundEffects.PlayClick();
        OnTooSoon();
        NotifyCashOutComplete();
    }

    /// <inheritdoc cref="NotifyCashOutID"/>
    public async void NotifyCashOutComplete()
    {
        try
        {
            await NotifyCashOutID();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(NotifyCashOutComplete));
        }
    }

    /// <summary>Tells the back end that the player knows, so that it isn't told again.</summary>
    public async Task NotifyCashOutID()
    {
        if (UserDataManager.Instance.LastUserCashoutConfig?.LastCashOut?.CashOutID is not { Length: > 0 } id)
        {
            log.LogError("unable to notify cash out complete, last cash out id is null");
            return;
        }
        await CloudFunctions.CallHttpsFunctionAsync("userNotifiedOfCashout", new() { ["cashoutId"] = id });
        DashboardManager.Instance?.RefreshUI(updateUrc: true);
    }

    // What is on its way isn't known when the back end can't be asked.
    void ShowOnItsWay(LastCashOut? last, string? where = null) => (CompleteAvailableTitle.Text, CompleteAvailableBody.Text) = last is null
        ? ("Your cash-out is on its way", "This can take a few minutes.")
        : ($"Your {last.CryptoName} is on its way",
            $"<color=#00B5D0>{last.CryptoAmount}</color> <color=#00B5D0>{last.CryptoSymbol}</color> will be in your {where ?? $"{last.Platform} account"}\nin minutes.");
}
