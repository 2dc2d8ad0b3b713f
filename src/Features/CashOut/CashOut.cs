namespace TovraSDK;

/// <summary>
/// The way from points to a payout: loads what is offered, takes the player's choices, asks the back end and says what it answers.
/// It shows no pages itself; <see cref="CashOutUI"/> does, which hears its events.
/// </summary>
public sealed class CashOut : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CashOut>();

    LastCashOut? awaited; // The one that the player sees on its way.

    static CashOut() => App.OnReset(() =>
    {
        (Instance, userCashoutConfig, OnMinimumPoints) = (null, null, delegate { });
        OnCashoutBefore = OnCashingOut = OnValidEmail = OnInvalidEmail = OnCashoutUnavailable = OnCashoutComplete = delegate { };
        OnCashOutProcessed = OnCashOutProcessing = OnBelowMinimumPoints = OnTooSoon = OnEmailTooSoon = OnNoAuth = OnNoCountry = OnDefault =
            OnEmailAlreadyUsed = OnEmailAccountClosed = OnPendingLightning = delegate { };
    });

    public delegate void CashoutSetupEvent(int minPoints, int currPoints);
    public delegate void CashoutAuthEvent(bool status, CashoutPlatform platform);
    public delegate void CashoutUnavailableEvent();

    /// <summary>It is known what a cash-out takes, and what the player has.</summary>
    public static event CashoutSetupEvent OnMinimumPoints = delegate { };

    /// <summary>The player has chosen a platform; tells whether an earlier cash-out went there.</summary>
    public static event CashoutAuthEvent OnCashoutBefore = delegate { };

    /// <summary>The player has entered an address (true), or there is no cash-out after all (false).</summary>
    public static event CashoutAuthEvent OnCashingOut = delegate { };

    /// <summary>The address is as good as the last one: only the last question is left.</summary>
    public static event CashoutAuthEvent OnValidEmail = delegate { };

    /// <summary>The back end doesn't take the address.</summary>
    public static event CashoutAuthEvent OnInvalidEmail = delegate { };

    /// <summary>No cash-out is possible (true), or one is again (false).</summary>
    public static event CashoutAuthEvent OnCashoutUnavailable = delegate { };

    /// <summary>A cash-out has been made and is on its way.</summary>
    public static event CashoutAuthEvent OnCashoutComplete = delegate { };

    /// <summary>The last cash-out has arrived, which the player hasn't seen yet.</summary>
    public static event CashoutUnavailableEvent OnCashOutProcessed = delegate { };

    /// <summary>The last cash-out is still on its way.</summary>
    public static event CashoutUnavailableEvent OnCashOutProcessing = delegate { };

    /// <summary>The last cash-out waits for the player's Lightning wallet.</summary>
    public static event CashoutUnavailableEvent OnPendingLightning = delegate { };

    /// <summary>The back end has to know where the player lives.</summary>
    public static event CashoutUnavailableEvent OnNoCountry = delegate { };

    /// <summary>Something else is in the way.</summary>
    public static event CashoutUnavailableEvent OnDefault = delegate { };

    public static event CashoutUnavailableEvent OnBelowMinimumPoints = delegate { };
    public static event CashoutUnavailableEvent OnTooSoon = delegate { };
    public static event CashoutUnavailableEvent OnNoAuth = delegate { };
    public static event CashoutUnavailableEvent OnEmailTooSoon = delegate { };
    public static event CashoutUnavailableEvent OnEmailAlreadyUsed = delegate { };
    public static event CashoutUnavailableEvent OnEmailAccountClosed = delegate { };

    /// <summary>A way of payment, such as an exchange.</summary>
    public readonly record struct CashoutPlatform(string name)
    {
        /// <summary>The one that pays by an invoice for a wallet, not to an address.</summary>
        public const string Lightning = "Lightning";
    }

    /// <summary>What a platform pays in.</summary>
    /// <param name="name">What the player reads.</param>
    /// <param name="symbol">What the back end knows it by.</param>
    /// <param name="amount">What the balance becomes; empty if that isn't told.</param>
    /// <param name="note">How it differs from others.</param>
    public readonly record struct CashoutCurrency(string name, string symbol, string amount = "", string note = "")
    {
        /// <summary>What the player gets, with the amount as far as it is known.</summary>
        public string Worth => string.IsNullOrEmpty(amount) ? name : $"{amount} {name}";

        /// <summary>What the player agrees to, before a question; empty as long as the amount isn't known.</summary>
        public string Deal => string.IsNullOrEmpty(amount) ? "" : $"All your points become <color=#00B5D0><b>{Worth}</b></color>.\n\n";
    }

    /// <summary>The one in use: the first that lives.</summary>
    public static CashOut? Instance { get => field.Alive(); set; }

    /// <summary>What the back end offered when the view was opened, or told when a cash-out arrived since; none when that isn't known.</summary>
    public static UserCashoutConfig? userCashoutConfig { get; private set; }

    /// <summary>Whether the player has the points for a cash-out.</summary>
    public static bool HasEnoughPoints => userRewardConfig?.TovraPoints >= UserDataManager.Instance.LastUserCashoutConfig?.MinRequiredPoints;

    public required CashOutProgressUI progressUI { get; init; }
    public required LightningCashOut lightningCashOut { get; init; }
    public required PayoutChoice Choice { get; init; }
    public required PayoutValue Value { get; init; }
    public required PayoutForm Address { get; init; }
    public required LastCashOutView Last { get; init; }

    /// <summary>Covers the view while the player has to wait.</summary>
    public required SceneObject Loading { get; init; }

    /// <summary>What the player has chosen.</summary>
    public CashoutPlatform CurrentPlatform { get; set; } = new("");

    /// <inheritdoc cref="CurrentPlatform"/>
    public CashoutCurrency CurrentCurrency { get; set; } = new("", "");

    static UserRewardConfig? userRewardConfig => UserDataManager.Instance.UserRewardConfig;

    static IReadOnlyDictionary<string, object?>? SupportedWallets => userCashoutConfig?.LightningWalletWhiteList;

    /// <summary>Begins, or begins anew: asks how things stand, and offers what is possible.</summary>
    public async Task SetupUI()
    {
        ToggleLoading(true);
        try
        {
            await UserDataManager.Instance.GetUserRewardConfig();
            if (IsDestroyed) return;
            if (Auth.User.IsLimitedAccount)
            {
                log.LogWarning("CashoutHandler.SetupUI(): User is limited account; no cashout data available");
                return;
            }
            await InitCashoutData();
            if (IsDestroyed) return;
            SetUpPlatformsUI();
            Address.EmailErrorText.Text = "";
            Value.PointsAmount.Text = Formatting.FormatTovraPoints(Math.Max(0, userRewardConfig?.TovraPoints ?? 0));
            Value.ShowBitcoins(userRewardConfig?.TovraPointsBTCValue);
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("the set-up was cancelled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(SetupUI));
            if (!IsRunning) return;
            OnCashoutUnavailable(true, CurrentPlatform);
            OnDefault();
        }
        finally
        {
            ToggleLoading(false);
        }
    }

    /// <inheritdoc cref="SetupUI"/>
    public async void RefreshUI() => await SetupUI();

    /// <summary>Asks the back end what it offers, and says so if no cash-out is possible.</summary>
    public async Task InitCashoutData()
    {
        userCashoutConfig = await UserDataManager.Instance.UpdateUserCashoutConfig();
        var config = userCashoutConfig ?? throw new InvalidOperationException("It isn't known what can be cashed out.");
        if (IsDestroyed) return;
        OnMinimumPoints(config.MinRequiredPoints, userRewardConfig?.TovraPoints ?? 0);
        if (config.IsCashoutAvailable) return;
        log.Log($"isCashoutAvailable: {config.IsCashoutAvailable}, unavailableCode: {config.ErrorCode}");
        HandleCashoutUnavailableCodeResult(config.ErrorCode ?? "");
    }

    /// <summary>Begins anew after the screen has been put back to its start.</summary>
    public async void ResetAuth()
    {
        try
        {
            await InitCashoutData();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(ResetAuth)); // The set-up asks again, and tells the player.
        }
        if (!IsDestroyed) await SetupUI();
    }

    /// <summary>Leaves for the dashboard.</summary>
    public void OnBackButtonPressed()
    {
        SoundEffects.PlayClick();
        GameEventMessage.Send("dashboard");
    }

    /// <summary>Shows that something is under way, and keeps the player from pressing anything.</summary>
    public void ToggleLoading(bool active) => Loading.Active = active;

    /// <summary>Removes all that a container holds.</summary>
    public static void ClearChildren(SceneObject parent) => parent.DestroyAllChildren();

    // Where to, and in what.

    /// <summary>Offers the platforms.</summary>
    public void SetUpPlatformsUI() => Choice.Offer(userCashoutConfig!);

    /// <summary>Remembers what the player wants, and shows what the points become.</summary>
    public void SetCashoutDetails(CashoutCurrency currency, CashoutPlatform platform)
    {
        (CurrentPlatform, CurrentCurrency) = (platform, currency);
        if (platform.name == CashoutPlatform.Lightning) lightningCashOut.Setup(SupportedWallets, userRewardConfig, currency);
        else lightningCashOut.Teardown();
        if (currency.name == "Bitcoin") Value.ShowBitcoins(userRewardConfig?.TovraPointsBTCValue);
        else Value.Show(currency);
    }

    // To which address.

    /// <summary>The player has entered the address. One that differs from the last has to be confirmed with that in view.</summary>
    public void OnSubmitButtonPressed()
    {
        SoundEffects.PlayClick();
        var email = Address.InputField.Text;
        OnCashingOut(true, CurrentPlatform);
        if (!Address.IsValidEmail(email)) return;
        var last = userCashoutConfig?.LastWithdrawEmail ?? "";
        if (last == "" || last == email) OnValidEmail(true, CurrentPlatform);
        else
        {
            new Alert("Please Confirm Cash Out Email",
                $"{CurrentCurrency.Deal}Old Email: <color=#00B5D0>{last}</color>\nNew Email: <color=#00B5D0>{email}</color> \n\nProceed?", cancelable: true)
                .SetNegativeButton("NO").SetPositiveButton("YES", RedeemLoyaltyPoints).Show();
        }
    }

    // The request, and what the back end answers to it.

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
            Alert.Tell("Cashout Failed", "Oops..something went wrong on our end. Please try again.", "Try Again");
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
        Alert.Tell("Something Went Wrong", "We were unable to process cash out. Please try again.", "Try Again");

    /// <summary>There have been too many tries.</summary>
    public void HandleRetriesExhausted()
    {
        log.Log("User tried too many times. Needs to wait a little before trying again.");
        Alert.Tell("Too Many Tries", "Please wait a while before trying again.");
    }

    /// <summary>The player has to say where they live.</summary>
    public void HandleCountryVerification()
    {
        log.Log("User needs to verify their country of residence.");
        OnNoCountry();
    }

    /// <summary>Lets the player type the code that was mailed.</summary>
    public void HandleCashoutEmailVerificationAction(ActionRequestResult result)
    {
        var screen = VerificationHandler.Instance!;
        var code = new CashOutVerification(screen, result, CashOutVerificationCompletedAndCashOutCreated);
        var views = UIController.Instance!;
        views.DisableObjectWhenHidden(UIController.View.CashOut, false); // It goes on below the code.
        views.PrepareTurn(UIController.View.CashOut, UIController.HideAnimation.ToTop, UIController.View.Verification, UIController.ShowAnimation.FromBottom);
        screen.Show(code);
    }

    /// <summary>Shows why no cash-out is possible.</summary>
    public void HandleCashoutUnavailableCodeResult(string errorCode)
    {
        try
        {
            OnCashingOut(false, CurrentPlatform);
            OnCashoutUnavailable(true, CurrentPlatform);
            Show(errorCode);
        }
        catch (OperationCanceledException) { }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleCashoutUnavailableCodeResult));
        }
    }

    // A cash-out has been made: it is on its way, then it arrives.

    /// <summary>Tells all that a cash-out is on its way; one by Lightning first needs the player's wallet.</summary>
    public async void HandleCashoutCreatedAction()
    {
        try
        {
            var config = await UserDataManager.Instance.UpdateUserCashoutConfig();
            if (IsDestroyed) return;
            if (config is { LastCashOut.WaitsForWallet: true })
            {
                await SetupUI();
                return;
            }
            OnCashoutComplete(false, CurrentPlatform);
            Last.ShowOnItsWay(awaited = config?.LastCashOut);
            if (config is not null) LastCashOutView.SendNotification(config);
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
        var (wallet, recommended) = (lightningCashOut.SelectedLightningWallet, false);
        var promoted = wallet is not null && lightningCashOut.IsPromotedWallet(wallet, out _, out recommended);
        if (wallet?.IsRecentlyInstalled() == true) AnalyticsEvents.SendLnWalletRecentlyInstalled(wallet, promoted, recommended);
        log.Log($"opening the wallet; action: {result.Action}, email: {result.Email}");
        try
        {
            lightningCashOut.HandleLNURL(result.Lnurl, null);
        }
        finally
        {
            AnalyticsEvents.SendLnWalletLaunched(wallet, promoted, recommended, cashoutIsPending: false);
        }
    }

    /// <summary>Asks what is on its way, and shows it.</summary>
    public async void SetCashOutProcessingUI()
    {
        var config = await UserDataManager.Instance.UpdateUserCashoutConfig();
        if (!IsDestroyed) Last.ShowOnItsWay(config?.LastCashOut);
    }

    /// <summary>The player has seen that the last cash-out has arrived.</summary>
    public void OnCashOutCompleteButtonPressed()
    {
        SoundEffects.PlayClick();
        OnTooSoon();
        LastCashOutView.NotifyCashOutComplete();
    }

    protected override void Created()
    {
        Instance ??= this;
        Choice.PlatformChosen += Choose;
        Choice.CurrencyChosen += Choose;
    }

    protected override void Enabled()
    {
        ToggleLoading(false);
        CashOutUI.OnConfirmCashout += RedeemLoyaltyPoints;
        CashOutUI.OnNewAccount += Address.NewAccount;
        CashOutUI.OnOwnAccount += Address.OwnAccount;
        CashOutUI.OnResetAuth += ResetAuth;
        CashOutUI.OnVerified += HandleCashoutCreatedAction;
        LightningCashOut.OnLightningCashout += RedeemLoyaltyPoints;
        CountrySelector.OnCountrySubmitted += RedeemLoyaltyPoints;
        UserDataManager.OnUserCashoutConfigUpdated += OnConfigUpdated;
    }

    protected override void Disabled()
    {
        CashOutUI.OnConfirmCashout -= RedeemLoyaltyPoints;
        CashOutUI.OnNewAccount -= Address.NewAccount;
        CashOutUI.OnOwnAccount -= Address.OwnAccount;
        CashOutUI.OnResetAuth -= ResetAuth;
        CashOutUI.OnVerified -= HandleCashoutCreatedAction;
        LightningCashOut.OnLightningCashout -= RedeemLoyaltyPoints;
        CountrySelector.OnCountrySubmitted -= RedeemLoyaltyPoints;
        UserDataManager.OnUserCashoutConfigUpdated -= OnConfigUpdated;
        awaited = null;
    }

    protected override void Step()
    {
        if (userCashoutConfig is not { IsCashoutAvailable: false } config) return;
        if (config.NextCashoutAvailableAt > 0) Last.UpdateNextCashoutTimer(config.NextCashoutAvailableAt);
        else if (HasEnoughPoints) OnCashoutUnavailable(false, CurrentPlatform);
    }

    void Choose(CashoutPlatform platform)
    {
        CurrentPlatform = platform;
        var last = userCashoutConfig?.LastCashoutEmails?.TextOrEmpty(platform.name.ToLowerInvariant()) ?? "";
        Address.Begin(platform.name, last);
        if (last != "" || Address.IsValidEmail(Auth.User.Email)) OnCashoutBefore(last != "", platform);
        progressUI.onChooseCurrency.Raise();
    }

    void Choose(CashoutCurrency currency, CashoutPlatform platform)
    {
        SetCashoutDetails(currency, platform);
        progressUI.onVerify.Raise();
    }

    Dictionary<string, object?> Request()
    {
        Dictionary<string, object?> data = new()
        {
            ["email"] = Address.InputField.Text.ToLowerInvariant(),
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
                HandleCashoutEmailVerificationAction(result);
                return true;
            case "countryVerification":
                progressUI.onVerify.Raise();
                HandleCountryVerification();
                break;
            case "retriesExhausted":
                HandleRetriesExhausted();
                break;
            case "internalError":
                HandleInternalServerErrorAction(result);
                break;
            case "invalidEmail":
                OnInvalidEmail(true, CurrentPlatform);
                break;
            case "belowMinimumPoints" or "tooSoon" or "unavailable":
                HandleCashoutUnavailableCodeResult(result.Action);
                DashboardManager.Instance?.RefreshUI(updateUrc: true); // It still offers a cash-out.
                break;
            case "emailAlreadyUsed" or "emailAccountClosed" or "emailTooSoon":
                HandleCashoutUnavailableCodeResult(result.Action);
                break;
            default:
                OnDefault();
                break;
        }
        return false;
    }

    void Show(string code)
    {
        (Signal? step, CashoutUnavailableEvent tell) = code switch
        {
            "belowMinimumPoints" or "BELOW_MINIMUM_POINTS" => (progressUI.onChoosePlatform, OnBelowMinimumPoints),
            "TOO_SOON" => (progressUI.onCashOutStep, () => Show(UserDataManager.Instance.LastUserCashoutConfig!.LastCashOut!)),
            "NO_AUTH" => (progressUI.onAccountSetup, OnNoAuth),
            "NONE" => (progressUI.onChooseCurrency, delegate { }),
            "emailAlreadyUsed" => (null, OnEmailAlreadyUsed),
            "emailAccountClosed" => (null, OnEmailAccountClosed),
            "emailTooSoon" => (progressUI.onCashOutStep, OnEmailTooSoon),
            "tooSoon" => (progressUI.onCashOutStep, OnTooSoon),
            _ => (progressUI.onChooseCurrency, OnDefault),
        };
        if (code == "emailAlreadyUsed") OnCashoutUnavailable(false, CurrentPlatform);
        step?.Raise();
        tell();
    }

    void Show(LastCashOut last)
    {
        awaited = last.IsOnItsWay ? last : null;
        if (last.WaitsForWallet)
        {
            lightningCashOut.Setup(SupportedWallets, userRewardConfig);
            lightningCashOut.BuildPendingUI();
            OnPendingLightning();
        }
        else if (last.IsOnItsWay)
        {
            Last.ShowOnItsWay(last, last.IsLightning ? "wallet" : null);
            OnCashOutProcessing();
        }
        else
        {
            Last.ShowArrived(last);
            if (last.UserNotified) OnTooSoon();
            else OnCashOutProcessed();
        }
    }

    // Whoever asks under the cover shows the answer. The last one is another one when this one was cancelled elsewhere.
    void OnConfigUpdated(UserCashoutConfig config)
    {
        if (Loading.Active || awaited is null || config.LastCashOut is not { IsOnItsWay: false } last || last.CashOutID != awaited.CashOutID) return;
        userCashoutConfig = config;
        Show(last);
    }

    bool IsStillFor(Auth.UserSnapshot player) => !IsDestroyed && Auth.User.IsSame(player);
}
