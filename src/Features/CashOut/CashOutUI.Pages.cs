/*
 * Turns each outcome of a cash-out into what the player sees, mostly as handlers of the events
 * that Listen subscribes to. Outcomes that end the visit go through ShowEnd, which switches on a
 * page and leads back to the dashboard. A refused address goes through RefuseEmail and leaves the
 * player on the form to try again, while DisplayError adds an alert for general failures.
 */
namespace TovraSDK;

// What the player reads when the cash-out can't go on, or doesn't have to.
public sealed partial class CashOutUI
{
    /// <summary>
    /// The email texts are also logged as the error code by RefuseEmail, so rewording one changes
    /// what the analytics receive.
    /// </summary>
    const string NotEnoughPointsSubject = "You need to have at least <b><color=black>{0} Tovra Points</color></b> to cash out!",
        NoAuthSubject = "You need to be signed in to cash out!",
        EmailAlreadyUsedSubject = "This email has reached the maximum number of Tovra Accounts",
        EmailAccountClosedSubject = "This email has already been used with a prior account",
        EmailTooRecentlyUsedSubject = "This email has been used within the past 7 days",
        DefaultSubject = "Something went wrong! Please try again later.",
        InvalidEmailErrorSubject = "Please enter a valid email address.";

    /// <summary>
    /// Only stores the numbers; NotEnoughLoyaltyPoints shows them later.
    /// </summary>
    public void MinimumPoints(int minPoints, int currPoints) => (MinPoints, CurrPoints) = (minPoints, currPoints);

    public void IsCashingOut(bool status, CashOut.CashoutPlatform platform) => CashingOut = status;

    /// <summary>
    /// The switch follows the flag, so false takes the page away again; the back buttons stay as
    /// they are.
    /// </summary>
    public void CashoutUnavailable(bool active, CashOut.CashoutPlatform platform) => UIAnimator.Set("Unavailable", active);

    public void InvalidEmail(bool active, CashOut.CashoutPlatform platform) => RefuseEmail(InvalidEmailErrorSubject);

    public void EmailAlreadyUsed() => RefuseEmail(EmailAlreadyUsedSubject);

    public void EmailAccountClosed() => RefuseEmail(EmailAccountClosedSubject);

    public void EmailTooSoon() => RefuseEmail(EmailTooRecentlyUsedSubject);

    public void NoAuth() => DisplayError(NoAuthSubject);

    public void Default() => DisplayError(DefaultSubject);

    public void NotEnoughLoyaltyPoints()
    {
        NotEnoughPointsText.Text = string.Format(NotEnoughPointsSubject, MinPoints);
        Slider.Fill = CurrPoints / MinPoints;
        ShowEnd("Not Enough Points");
    }

    public void TooSoon()
    {
        ShowEnd("Too Soon");
        SetupPromotedLightningWalletOfferIfApplicable();
    }

    public void CashOutProcessing()
    {
        // The platform comes from the stored config of the last cash-out, because this event
        // brings none with it.
        var platform = UserDataManager.Instance.LastUserCashoutConfig?.LastCashOut?.Platform;
        completeBody.Text = platform == "Lightning" ? "We'll send you a confirmation email when complete." : $"{platform} will send you an email when complete.";
        ShowEnd("Processing");
    }

    public void CashOutProcessed()
    {
        ShowEnd("Complete");
        SoundEffects.Play(sounds => sounds.onCashOutComplete);
    }

    public void PendingLightning() => ShowEnd("Pending Lightning");

    public void NoCountry() => CountrySelectWindow.Active = true;

    public void CountrySubmitted() => CountrySelectWindow.Active = false;

    /// <summary>
    /// Closes the window as CountrySubmitted does, but also leaves, since the cash-out doesn't go
    /// on without a country.
    /// </summary>
    public void CountryCancelled()
    {
        CountrySelectWindow.Active = false;
        ToDashboardScene();
    }

    /// <summary>Says why there is no cash-out.</summary>
    public void DisplayError(string reason)
    {
        ToggleLoading(false);
        SetBackButton(toDashboard: true);
        UnavailableCashoutReason.Text = reason;
        new Alert("Oops", reason, cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();
    }

    /// <summary>Shows the way to what the wallet of the last cash-out offers, if it offers something.</summary>
    public void SetupPromotedLightningWalletOfferIfApplicable()
    {
        var button = lightningPromotedWalletOfferButton;
        // Handlers add up, so without this a second visit to the page would open two popups with
        // one click.
        button.Clicked.Clear();
        var config = UserDataManager.Instance.LastUserCashoutConfig;
        // Evaluated from left to right: a missing config, wallet list or wallet id, or an empty
        // id, hides the button before the lookup runs. Offer is reached only when the lookup
        // succeeds, so promoted is set by then.
        button.Object.Active = config is { LightningWalletWhiteList: { } wallets, LastCashOut.WalletId: { Length: > 0 } id }
            && lightningCashOut.IsPromotedWalletNoAssumeSetup(id, wallets, out var promoted, out _) && Offer(promoted);

        // Returns true so that it can stand last in the condition: attaching the click and showing
        // the button happen together.
        bool Offer(LightningCashOut.PromotedWallet wallet)
        {
            button.Clicked.Add(() =>
            {
                SoundEffects.PlayClick();
                promotedWalletPopupTemplate.Spawn().Setup(wallet, LightningPromotedWalletOfferPopupDisplay.PopupContext.PostCashOut, null);
            });
            return true;
        }
    }

    // A page from which nothing goes on here: the way back leads to the dashboard.
    void ShowEnd(string page)
    {
        SetBackButton(toDashboard: true);
        UIAnimator.Set(page, true);
    }

    /// <summary>
    /// Leaves page and back buttons alone, unlike DisplayError, so that the address can be
    /// corrected; loading has to end for that.
    /// </summary>
    void RefuseEmail(string reason)
    {
        EmailErrorText.Text = reason;
        ToggleLoading(false);
        ULog.LogEvent("cashout_error", "error_code", reason);
    }
}
