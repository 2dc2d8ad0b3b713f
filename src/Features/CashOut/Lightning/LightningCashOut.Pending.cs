/*
 * Shows the cash-out that waits for its Lightning wallet and lets the player launch that wallet
 * again or cancel. BuildPendingUI reads the last cash-out from the user's cash-out config and ties
 * both the row and the button to HandleLNURL. Cancel only asks; CancelCashOut calls the back end,
 * and Tell reports either outcome and leads back to the dashboard.
 */
namespace TovraSDK;

// A cash-out that no wallet has claimed yet.
public sealed partial class LightningCashOut
{
    const string kCANCEL_CASHOUT_FUNCTION = "tovrasdk-cancelLightningCashOut";

    /// <summary>Shows the cash-out that waits for its wallet; the page has to be open.</summary>
    public void BuildPendingUI()
    {
        pendingWalletContainer.DestroyDynamicChildren();
        // Handlers add up, so without this a second build would make one click launch the wallet
        // twice.
        pendingButton.Clicked.Clear();
        // The config and its last cash-out must be loaded before this call; a null in either
        // throws.
        var last = UserDataManager.Instance.LastUserCashoutConfig!.LastCashOut!;
        log.Log($"pending: wallet {last.WalletId}, {last.AmountBTC} BTC");
        // Searches the wallets known to the app, not those on offer now. If two share an ID, the
        // last one wins; if none matches, the container stays empty and the button does nothing.
        if (walletConfig.SupportedWallets.LastOrDefault(it => it.WalletID == last.WalletId) is not { } wallet)
        {
            log.LogError("No wallet found with id " + last.WalletId);
            return;
        }
        BuildWalletOptionDisplay(wallet.PendingTemplate, pendingWalletContainer, new("Pending", wallet, Launch, "CONFIRM", SecondaryCallback: DetailsOf(wallet)));
        pendingButton.Clicked.Add(() =>
        {
            Launch();
            var promoted = IsPromotedWallet(wallet, out _, out var recommended);
            AnalyticsEvents.SendLnWalletLaunched(wallet, promoted, recommended, cashoutIsPending: true);
        });

        void Launch() => HandleLNURL(last.CashOutLnUrl!, wallet);
    }

    /// <summary>Asks whether the player wants the points back.</summary>
    public void Cancel() =>
        new Alert("Are you sure?", "Your points will be immediately refunded, and you can initiate a new cash out at any time.", cancelable: true)
            .SetPositiveButton("Yes", CancelCashOut, dismissOnClick: true).SetNegativeButton("No", null, dismissOnClick: true).Show();

    /// <summary>Takes the cash-out back.</summary>
    public async void CancelCashOut()
    {
        log.Log("cancelling the cash-out");
        cashOutScript.ToggleLoading(true);
        try
        {
            var reply = (await CloudFunctions.CallHttpsFunctionAsync(kCANCEL_CASHOUT_FUNCTION, options: CloudFunctions.Paying)).Values;
            // A missing status counts as failure too, and the catch below turns it into the
            // message for the player.
            if (reply.TextIfAny("status") != "SUCCESS") throw new InvalidOperationException("Backend returned failure status.");
            // Fetched before the message, so that the dashboard opens with the refunded balance.
            await UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true);
            Tell("Cancellation Confirmed",
                $"Your cash out request has been successfully cancelled, and your {reply.TextIfAny("refundedPoints")} points have been refunded.", "Okay!");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(CancelCashOut));
            Tell("Oops!", "Something went wrong while trying to cancel your cash out. Please try again later.", "Okay!");
        }
    }

    void Tell(string title, string message, string button)
    {
        // The page may have been destroyed while the reply was awaited.
        if (IsDestroyed) return;
        new Alert(title, message, cancelable: true).SetPositiveButton(button, () =>
        {
            // Loading stays on until the player presses the button, not just until the reply is
            // there.
            cashOutScript.ToggleLoading(false);
            cashOutUI.ToDashboardScene();
        }, dismissOnClick: true).Show();
    }
}
