/*
 * Ties the screen's handlers to the static events of the cash-out, its verification, the loading
 * animation and the country choice, and unties them again. Listen and StopListening mirror each
 * other line by line, so a handler added in one has to be removed in the other. A static event
 * holds on to its handlers: one left behind would keep the screen in memory and go on changing its
 * pages.
 */
namespace TovraSDK;

// What the screen hears while it is there.
public sealed partial class CashOutUI
{
    /// <summary>
    /// Needs a StopListening before it runs again: a second run would add each handler twice, and
    /// one OnValidEmail would then open two alerts.
    /// </summary>
    void Listen()
    {
        CashOut.OnMinimumPoints += MinimumPoints;
        CashOut.OnCashoutBefore += ShowOwnForm;
        CashOut.OnCashingOut += IsCashingOut;
        CashOut.OnValidEmail += ConfirmCashout;
        CashOut.OnInvalidEmail += InvalidEmail;
        CashOut.OnCashoutUnavailable += CashoutUnavailable;
        CashOut.OnCashoutComplete += CashoutComplete;
        CashOut.OnCashOutProcessed += CashOutProcessed;
        CashOut.OnCashOutProcessing += CashOutProcessing;
        // The handler reads the points that MinimumPoints has stored, so OnMinimumPoints has to be
        // raised before this event.
        CashOut.OnBelowMinimumPoints += NotEnoughLoyaltyPoints;
        CashOut.OnTooSoon += TooSoon;
        CashOut.OnEmailTooSoon += EmailTooSoon;
        CashOut.OnNoAuth += NoAuth;
        CashOut.OnNoCountry += NoCountry;
        CashOut.OnDefault += Default;
        CashOut.OnEmailAlreadyUsed += EmailAlreadyUsed;
        CashOut.OnEmailAccountClosed += EmailAccountClosed;
        CashOut.OnPendingLightning += PendingLightning;
        CashOutVerification.OnVerified += VerifiedCashOut;
        CashOutVerification.OnCancelled += VerifyBackButtonPressed;
        LoadingAnimation.OnProcessingAnimationDone += ProcessingAnimationDone;
        LoadingAnimation.OnProcessingAnimationBitcoinShown += ProcessingBitcoinShown;
        CountrySelector.OnCountrySubmitted += CountrySubmitted;
        CountrySelector.OnCancelled += CountryCancelled;
    }

    /// <summary>
    /// Stops later events only. A CashoutComplete or VerifiedCashOut that already waits for the
    /// reward config still resumes, which is why both check IsRunning afterwards.
    /// </summary>
    void StopListening()
    {
        CashOut.OnMinimumPoints -= MinimumPoints;
        CashOut.OnCashoutBefore -= ShowOwnForm;
        CashOut.OnCashingOut -= IsCashingOut;
        CashOut.OnValidEmail -= ConfirmCashout;
        CashOut.OnInvalidEmail -= InvalidEmail;
        CashOut.OnCashoutUnavailable -= CashoutUnavailable;
        CashOut.OnCashoutComplete -= CashoutComplete;
        CashOut.OnCashOutProcessed -= CashOutProcessed;
        CashOut.OnCashOutProcessing -= CashOutProcessing;
        CashOut.OnBelowMinimumPoints -= NotEnoughLoyaltyPoints;
        CashOut.OnTooSoon -= TooSoon;
        CashOut.OnEmailTooSoon -= EmailTooSoon;
        CashOut.OnNoAuth -= NoAuth;
        CashOut.OnNoCountry -= NoCountry;
        CashOut.OnDefault -= Default;
        CashOut.OnEmailAlreadyUsed -= EmailAlreadyUsed;
        CashOut.OnEmailAccountClosed -= EmailAccountClosed;
        CashOut.OnPendingLightning -= PendingLightning;
        CashOutVerification.OnVerified -= VerifiedCashOut;
        CashOutVerification.OnCancelled -= VerifyBackButtonPressed;
        LoadingAnimation.OnProcessingAnimationDone -= ProcessingAnimationDone;
        LoadingAnimation.OnProcessingAnimationBitcoinShown -= ProcessingBitcoinShown;
        CountrySelector.OnCountrySubmitted -= CountrySubmitted;
        CountrySelector.OnCancelled -= CountryCancelled;
    }
}
