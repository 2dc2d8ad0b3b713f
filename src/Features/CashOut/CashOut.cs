namespace TovraSDK;

/// <summary>
/// The way from points to a payout: loads what is offered, takes the player's choices, asks the back end and says what it answers.
/// It shows no pages itself; <see cref="CashOutUI"/> does, which hears its events.
/// </summary>
public sealed partial class CashOut : Component
{
    const string Lightning = "Lightning";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CashOut>();

    readonly Countdown untilNext = new();
    UserRewardConfig? userRewardConfig;
    IReadOnlyDictionary<string, object?>? SupportedWallets;
    bool IsReady, IsComplete;

    /// <summary>A way of payment, such as an exchange.</summary>
    public readonly record struct CashoutPlatform(string name);

    /// <summary>What a platform pays in; the back end knows it by its symbol.</summary>
    public readonly record struct CashoutCurrency(string name, string symbol);

    /// <summary>The one in use: the first that lives.</summary>
    public static CashOut? Instance { get => field.Alive(); set; }

    /// <summary>What the back end offered when the view was opened; none when that isn't known.</summary>
    public static UserCashoutConfig? userCashoutConfig { get; private set; }

    /// <summary>What the player has chosen.</summary>
    public CashoutPlatform CurrentPlatform { get; set; } = new("");

    /// <inheritdoc cref="CurrentPlatform"/>
    public CashoutCurrency CurrentCurrency { get; set; } = new("", "");

    int Points => Math.Max(0, userRewardConfig?.TovraPoints ?? 0);

    /// <summary>Begins, or begins anew: asks how things stand, and offers what is possible.</summary>
    public async Task SetupUI()
    {
        ToggleLoading(true);
        IsComplete = false;
        try
        {
            userRewardConfig = await UserDataManager.Instance.GetUserRewardConfig();
            if (IsDestroyed) return;
            if (Auth.User.IsLimitedAccount)
            {
                log.LogWarning("CashoutHandler.SetupUI(): User is limited account; no cashout data available");
                return;
            }
            await InitCashoutData();
            if (IsDestroyed) return;
            SetUpPlatformsUI();
            ErrorText.Text = "";
            PointsAmount.Text = Formatting.FormatTovraPoints(Points);
            ShowBitcoinValue();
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
        SupportedWallets = config.LightningWalletWhiteList;
        if (!config.IsCashoutAvailable)
        {
            log.Log($"isCashoutAvailable: {config.IsCashoutAvailable}, unavailableCode: {config.ErrorCode}");
            HandleCashoutUnavailableCodeResult(config.ErrorCode ?? "");
        }
        IsReady = true;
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
        IsComplete = true;
        ToggleLoading(true); // Until the view is gone, nothing more can be pressed.
        GameEventMessage.Send("dashboard");
    }

    /// <summary>Shows that something is under way, and keeps the player from pressing anything.</summary>
    public void ToggleLoading(bool active) => Loading.Active = active;

    /// <summary>Removes all that a container holds.</summary>
    public static void ClearChildren(SceneObject parent) => parent.DestroyAllChildren();

    /// <inheritdoc/>
    protected override void Created() => Instance ??= this;

    /// <inheritdoc/>
    protected override void Enabled()
    {
        ToggleLoading(false);
        CashOutUI.OnConfirmCashout += RedeemLoyaltyPoints;
        CashOutUI.OnNewAccount += NewAccount;
        CashOutUI.OnOwnAccount += OwnAccount;
        CashOutUI.OnResetAuth += ResetAuth;
        CashOutUI.OnVerified += HandleCashoutCreatedAction;
        LightningCashOut.OnLightningCashout += RedeemLoyaltyPoints;
        CountrySelector.OnCountrySubmitted += RedeemLoyaltyPoints;
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        CashOutUI.OnConfirmCashout -= RedeemLoyaltyPoints;
        CashOutUI.OnNewAccount -= NewAccount;
        CashOutUI.OnOwnAccount -= OwnAccount;
        CashOutUI.OnResetAuth -= ResetAuth;
        CashOutUI.OnVerified -= HandleCashoutCreatedAction;
        LightningCashOut.OnLightningCashout -= RedeemLoyaltyPoints;
        CountrySelector.OnCountrySubmitted -= RedeemLoyaltyPoints;
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        if (IsReady && !IsComplete && (Auth.User.IsLimitedAccount || userCashoutConfig is not { IsCashoutAvailable: true })) UpdateNextCashoutTimer();
    }

    void UpdateNextCashoutTimer()
    {
        if (userCashoutConfig is not { } config) return;
        if (config is { IsCashoutAvailable: false, NextCashoutAvailableAt: > 0 and var next })
        {
            if (untilNext.Show(next, ResetTime)) ResetTimer.Active = true;
        }
        else if (userRewardConfig?.TovraPoints >= UserDataManager.Instance.LastUserCashoutConfig?.MinRequiredPoints) OnCashoutUnavailable(false, CurrentPlatform);
    }
}
