using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Shows how the cash-out stands: the switches of its <see cref="UIAnimator"/> choose the page. What happens is told by
/// <see cref="CashOut"/> and those who help it.
/// </summary>
public sealed class CashOutUI : Component
{
    const float SecondsToSettle = 1, SecondsAfterCode = 2;

    const string ConfirmationAlertSubject = "Cash Out Confirmation",
        ConfirmationAlertBody = "You are about to cash out to <color=#00B5D0><b>{0}</b></color>, are you sure you want to do this?",
        NotEnoughPointsSubject = "You need to have at least <b><color=black>{0} Tovra Points</color></b> to cash out!",
        NoAuthSubject = "You need to be signed in to cash out!",
        EmailAlreadyUsedSubject = "This email has reached the maximum number of Tovra Accounts",
        EmailAccountClosedSubject = "This email has already been used with a prior account",
        EmailTooRecentlyUsedSubject = "This email has been used within the past 7 days",
        DefaultSubject = "Something went wrong! Please try again later.",
        InvalidEmailErrorSubject = "Please enter a valid email address.";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CashOutUI>();

    bool CashingOut, _identityChangesCancelCashout = true;

    static CashOutUI() => App.OnReset(() => OnConfirmCashout = OnOwnAccount = OnNewAccount = OnResetAuth = OnVerified = delegate { });

    public delegate void CashoutUIEvent();

    /// <summary>The player has answered the last question.</summary>
    public static event CashoutUIEvent OnConfirmCashout = delegate { };

    /// <summary>The player has an account at the platform.</summary>
    public static event CashoutUIEvent OnOwnAccount = delegate { };

    /// <summary>The player has no account there yet.</summary>
    public static event CashoutUIEvent OnNewAccount = delegate { };

    /// <summary>The pages begin anew.</summary>
    public static event CashoutUIEvent OnResetAuth = delegate { };

    /// <summary>The player is back from the code that confirmed the cash-out.</summary>
    public static event CashoutUIEvent OnVerified = delegate { };

    /// <summary>Leads from page to page.</summary>
    public required Animator UIAnimator { get; init; }

    /// <summary>Moves as long as a cash-out is on its way; off until the page has come.</summary>
    public required Animator ProcessingAnimator { get; init; }

    /// <inheritdoc cref="CashOut.Loading"/>
    public required SceneObject Loading { get; init; }

    /// <summary>Leads back from a page.</summary>
    public required Button BackButton { get; init; }

    /// <summary>Leads back from the currencies.</summary>
    public required Button BackButtonCurrencyPanel { get; init; }

    public required Sprite closeButtonSprite { get; init; }
    public required Sprite backButtonSprite { get; init; }
    public required PayoutForm Address { get; init; }

    /// <summary>Says why there is no cash-out.</summary>
    public required Label UnavailableCashoutReason { get; init; }

    public required Label NotEnoughPointsText { get; init; }

    /// <summary>Fills with the points on their way to a cash-out.</summary>
    public required Image Slider { get; init; }

    /// <summary>Says what comes after a cash-out.</summary>
    public required Label completeBody { get; init; }

    /// <summary>Leads to what the wallet of the last cash-out offers.</summary>
    public required Button lightningPromotedWalletOfferButton { get; init; }

    public required Template<LightningPromotedWalletOfferPopupDisplay> promotedWalletPopupTemplate { get; init; }
    public required LightningCashOut lightningCashOut { get; init; }

    /// <summary>Asks what the player thinks.</summary>
    public required OpinionSurveyHandler OpinionSurveyContainer { get; init; }

    /// <summary>Asks where the player lives; off until then.</summary>
    public required SceneObject CountrySelectWindow { get; init; }

    static UIController Views => UIController.Instance!;

    /// <summary>Lets the first page come a moment after the view, so that the player sees where they are.</summary>
    public void ScreenActive() => Run(WaitAndShow());

    /// <inheritdoc cref="ScreenActive"/>
    public IEnumerator<Wait> WaitAndShow()
    {
        yield return Wait.Seconds(SecondsToSettle);
        UIAnimator.Fire("ScreenActive");
    }

    /// <summary>Puts the pages back to their start.</summary>
    public void ResetAnimator(bool active)
    {
        UIAnimator.Object.Active = !active;
        UIAnimator.Object.Active = active;
        OnResetAuth();
    }

    /// <inheritdoc cref="CashOut.ToggleLoading"/>
    public void ToggleLoading(bool active) => Loading.Active = active;

    /// <summary>Leaves for the dashboard.</summary>
    public void ToDashboardScene()
    {
        Focus.Clear();
        Views.ChangeHideAnimation(UIController.View.CashOut, UIController.HideAnimation.ToBottom);
        SoundEffects.PlayClick();
        GameEventMessage.Send("dashboard");
    }

    // Where the payout goes, and the ways back from there.

    /// <summary>Asks for the address at a platform; before that, without an earlier cash-out there, whether the player has an account.</summary>
    public void ShowOwnForm(bool hasCashedOut, CashOut.CashoutPlatform platform) => ShowStep(hasCashedOut ? 2 : 1);

    /// <summary>The player has an account at the platform.</summary>
    public void OnOwnAccountButtonPressed() => GoOn(ownsAccount: true, OnOwnAccount);

    /// <summary>The player has none yet.</summary>
    public void OnNewAccountButtonPressed() => GoOn(ownsAccount: false, OnNewAccount);

    /// <summary>Asks the last question.</summary>
    public void ConfirmCashout(bool noArgFunction, CashOut.CashoutPlatform platform) =>
        new Alert(ConfirmationAlertSubject, CashOut.Instance!.CurrentCurrency.Deal + string.Format(ConfirmationAlertBody, Address.InputField.Text), cancelable: true)
            .SetPositiveButton("OK", () => OnConfirmCashout()).SetNegativeButton("Cancel").Show();

    /// <summary>Lets both back buttons lead to the dashboard, or to the question for an account.</summary>
    public void SetBackButton(bool toDashboard)
    {
        Action way = toDashboard ? ToDashboardScene : ToStepOne;
        foreach (var button in new[] { BackButton, BackButtonCurrencyPanel }) button.LeadBack(toDashboard ? closeButtonSprite : backButtonSprite, way);
    }

    /// <summary>Asks again whether the player has an account.</summary>
    public void ToStepOne()
    {
        SoundEffects.PlayClick();
        Address.EmailErrorText.Text = "";
        ShowStep(1);
        SetBackButtonStepOne();
    }

    /// <summary>From that question the way back leads to the currencies, and from there to the dashboard.</summary>
    public void SetBackButtonStepOne()
    {
        BackButton.LeadBack(backButtonSprite, () =>
        {
            UIAnimator.Fire("BackToCurrencySelection");
            CashOut.Instance!.Choice.Return();
        });
        BackButtonCurrencyPanel.LeadBack(backButtonSprite, ToDashboardScene);
    }

    /// <summary>Asks for the address.</summary>
    public void ToCashOut()
    {
        ShowStep(2);
        SetBackButton(toDashboard: false);
    }

    // What the player reads when the cash-out can't go on, or doesn't have to.

    public void MinimumPoints(int minPoints, int currPoints)
    {
        NotEnoughPointsText.Text = string.Format(NotEnoughPointsSubject, minPoints);
        Slider.Fill = (float)currPoints / Math.Max(1, minPoints);
    }

    public void IsCashingOut(bool status, CashOut.CashoutPlatform platform) => CashingOut = status;

    public void CashoutUnavailable(bool active, CashOut.CashoutPlatform platform) => UIAnimator.Set("Unavailable", active);

    public void InvalidEmail(bool active, CashOut.CashoutPlatform platform) => RefuseEmail(InvalidEmailErrorSubject);

    public void EmailAlreadyUsed() => RefuseEmail(EmailAlreadyUsedSubject);

    public void EmailAccountClosed() => RefuseEmail(EmailAccountClosedSubject);

    public void EmailTooSoon() => RefuseEmail(EmailTooRecentlyUsedSubject);

    public void NoAuth() => DisplayError(NoAuthSubject);

    public void Default() => DisplayError(DefaultSubject);

    public void NotEnoughLoyaltyPoints() => ShowEnd("Not Enough Points");

    public void TooSoon()
    {
        ShowEnd("Too Soon");
        SetupPromotedLightningWalletOfferIfApplicable();
    }

    public void CashOutProcessing()
    {
        var last = UserDataManager.Instance.LastUserCashoutConfig?.LastCashOut;
        completeBody.Text = last is { IsLightning: true } ? "We'll send you a confirmation email when complete." : $"{last?.Platform} will send you an email when complete.";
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
        Alert.Tell("Oops", reason);
    }

    /// <summary>Shows the way to what the wallet of the last cash-out offers, if it offers something.</summary>
    public void SetupPromotedLightningWalletOfferIfApplicable()
    {
        var (button, config) = (lightningPromotedWalletOfferButton, UserDataManager.Instance.LastUserCashoutConfig);
        button.Clicked.Clear();
        LightningCashOut.PromotedWallet? promoted = null;
        button.Object.Active = config is { LightningWalletWhiteList: { } wallets, LastCashOut.WalletId: { Length: > 0 } id }
            && lightningCashOut.IsPromotedWalletNoAssumeSetup(id, wallets, out promoted, out _);
        button.Clicked.Add(() =>
        {
            SoundEffects.PlayClick();
            promotedWalletPopupTemplate.Spawn().Setup(promoted!, LightningPromotedWalletOfferPopupDisplay.PopupContext.PostCashOut, null);
        });
    }

    // A cash-out has been made, at once or after the code of a mail.

    /// <summary>Shows that the cash-out is on its way.</summary>
    public async void CashoutComplete(bool noArgFunction, CashOut.CashoutPlatform platform)
    {
        completeBody.Text = platform.name == CashOut.CashoutPlatform.Lightning
            ? "Look out for a confirmation email with further details." : $"{platform.name} will send you an email when complete.";
        await UserDataManager.Instance.UpdateUserRewardConfig();
        if (!IsRunning) return;
        ToggleLoading(false);
        CashingOut = true;
        ShowEnd("Processing");
    }

    /// <summary>The code was right, and the view is back.</summary>
    public async void VerifiedCashOut()
    {
        ToggleLoading(true);
        await UserDataManager.Instance.UpdateUserRewardConfig();
        if (IsRunning) Run(GoOnAfterCode());
    }

    /// <summary>The player has left the code for the dashboard: the view ends, too.</summary>
    public void VerifyBackButtonPressed()
    {
        Views.DisableObjectWhenHidden(UIController.View.CashOut, true);
        Views.CashOut!.Object.Active = false;
        ToggleLoading(false);
    }

    /// <summary>The page has come; from now on its coin moves.</summary>
    public void ProcessingAnimationDone() => ProcessingAnimator.Active = true;

    public void ProcessingBitcoinShown() => SoundEffects.Play(sounds => sounds.onCashOut);

    /// <summary>The player is done: after a cash-out it asks what they think, otherwise it leaves.</summary>
    public void OnCashoutConfirmedButton()
    {
        var asks = CashingOut && bool.TryParse(RemoteConfig.GetConfig(Configs.OPINION_SURVEY_ENABLED), out var isWanted) && isWanted;
        CashingOut = false;
        if (asks) OpinionSurveyContainer.Object.Active = true;
        else ToDashboardScene();
    }

    // Who cashes out.

    /// <summary>Lets somebody sign in without being led away; the command ends that.</summary>
    public ICommand TemporarilyIgnoreIdentityChanges()
    {
        _identityChangesCancelCashout = false;
        return new Command(() => _identityChangesCancelCashout = true);
    }

    /// <summary>Nobody cashes out for somebody else.</summary>
    public void OnIdentityChanged(Auth.IProxyUser user)
    {
        if (!_identityChangesCancelCashout) return;
        var isBehindCode = Views.CashOut!.State is VisibilityState.Hiding or VisibilityState.NotVisible;
        if (isBehindCode) VerificationHandler.Instance?.LeaveToOtherPlayer();
        ToDashboardScene();
        if (isBehindCode) VerifyBackButtonPressed();
    }

    protected override void Created() => Address.InputField.Changed.Add(Address.OnFieldValueChanged);

    protected override void Enabled()
    {
        (CashingOut, _identityChangesCancelCashout) = (false, true);
        SetBackButton(toDashboard: true);
        OpinionSurveyContainer.Object.Active = false;
        CashOut.OnMinimumPoints += MinimumPoints;
        CashOut.OnCashoutBefore += ShowOwnForm;
        CashOut.OnCashingOut += IsCashingOut;
        CashOut.OnValidEmail += ConfirmCashout;
        CashOut.OnInvalidEmail += InvalidEmail;
        CashOut.OnCashoutUnavailable += CashoutUnavailable;
        CashOut.OnCashoutComplete += CashoutComplete;
        CashOut.OnCashOutProcessed += CashOutProcessed;
        CashOut.OnCashOutProcessing += CashOutProcessing;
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
        Auth.IdentityChanged += OnIdentityChanged;
    }

    protected override void Disabled()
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
        Auth.IdentityChanged -= OnIdentityChanged;
        ProcessingAnimator.Active = false;
        Address.InputField.Text = ""; // The next visit may be somebody else's.
    }

    void GoOn(bool ownsAccount, CashoutUIEvent tell)
    {
        SoundEffects.PlayClick();
        log.LogEvent("cashout_first_choice", new AnalyticsParameter("owns_coinbase_acc", ownsAccount ? 1 : 0));
        Address.AskFor(ownsAccount);
        tell();
        ToCashOut();
    }

    void ShowStep(int step)
    {
        UIAnimator.Set("Step 1", step == 1);
        UIAnimator.Set("Step 2", step == 2);
    }

    // A page from which nothing goes on here: the way back leads to the dashboard.
    void ShowEnd(string page)
    {
        SetBackButton(toDashboard: true);
        UIAnimator.Set(page, true);
    }

    void RefuseEmail(string reason)
    {
        Address.EmailErrorText.Text = reason;
        ToggleLoading(false);
        log.LogEvent("cashout_error", new AnalyticsParameter("error_code", reason));
    }

    IEnumerator<Wait> GoOnAfterCode()
    {
        yield return Wait.Seconds(SecondsAfterCode);
        CashOut.Instance!.SetCashOutProcessingUI();
        SetBackButton(toDashboard: true);
        Views.DisableObjectWhenHidden(UIController.View.CashOut, true);
        OnVerified();
    }
}
