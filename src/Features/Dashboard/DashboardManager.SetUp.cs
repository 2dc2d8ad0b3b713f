using TovraSDK.Constants;

namespace TovraSDK;

// How the screen is built for a player, and how the loading screen leaves it.
public sealed partial class DashboardManager
{
    const float kLOADING_CHECK_SECONDS = 8;
    const int kMAX_LOADING_RETRIES = 2;
    bool FirstLoad = true;

    /// <summary>Asks for the loading screen, or uncovers this one; that only the first time.</summary>
    public void ShowLoadingScreen(bool show)
    {
        Log.Info($"DashboardManager: Toggled loading screen to {show}");
        if (show) GameEventMessage.Send(Events.ON_SHOW_LOADING_SCREEN);
        else if (FirstLoad)
        {
            FirstLoad = false;
            Run(HideLoadingScreen());
        }
    }

    // A failure is logged: the screen then keeps what it shows. One that the player has left asks for nothing more.
    async Task Rebuild()
    {
        if (IsDestroyed) return;
        try
        {
            await SetupUI();
        }
        catch (Exception e)
        {
            ULog.Log(e, nameof(SetupUI));
        }
    }

    async Task SetupUI()
    {
        _settingUpUI = true;
        try
        {
            await SetupUIWithSDK();
            Log.Info("DashboardManager: SetupUI is complete!");
        }
        finally
        {
            _settingUpUI = false;
            if (App.Running && !IsDestroyed) ShowLoadingScreen(false);
            if (App.Running) OnUIConfigured();
        }
    }

    async Task SetupUIWithSDK()
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        Log.Info($"DashboardManager: SetupUI() config = {_userRewardConfig is not null}");
        var user = _userSnapshot = Auth.User.Snapshot();
        await InitUserRewardData();
        if (token.IsCancellationRequested) return;
        SetUpFor(Auth.User);
        if (Auth.User.IsAuthenticated) await InitCashoutConfig();
        if (token.IsCancellationRequested || Auth.User.IsSame(user)) return;
        Log.Warning("DashboardManager: user changed during setup!");
        if (_userRewardConfig?.IsForCurrentUser() == false) _userRewardConfig = null;
        await SetupUIWithSDK();
    }

    async Task InitUserRewardData()
    {
        _userRewardConfig ??= await _userDataManager.GetUserRewardConfig(exceptionHandler: HandleUserRewardConfigInitFailure);
        if (IsDestroyed) return;
        if (_userRewardConfig is null)
            throw new InvalidOperationException("DashboardManager::InitUserRewardData: something went wrong fetching user reward data");
        ShowRewards(_userRewardConfig);
    }

    void ShowRewards(UserRewardConfig config)
    {
        LoyaltyPointsTotal.Text = Formatting.FormatTovraPoints(config.TovraPoints);
        StaminaTotal.Text = $"{config.PartyPower}/{config.MaxPartyPower}";
        StaminaFill?.Fill = (float)config.PartyPower / Math.Max(1, config.MaxPartyPower);
        Log.Info($"DashboardHandler: Initialized party power to {StaminaTotal.Text}");
        SetUpMultiplierWidget();
    }

    // A guest sees the way to the cash-out only with enough points, as far as the last answer tells.
    void SetUpFor(Auth.IProxyUser user)
    {
        Log.Info($"DashboardHandler: {(user.IsAuthenticated ? "SetupAuth" : "SetupUnAuth")}()");
        ConfigurePlayButton();
        LoyaltyPoints?.Active = StaminaBar.Active = user.IsAuthenticated;
        CashOutButtonContainer.Active = user.IsAuthenticated
            && (!user.IsLimitedAccount || _userDataManager.UserRewardConfig?.TovraPoints >= userCashoutConfig?.MinRequiredPoints);
        SignedOutButtonContainer.Active = !CashOutButtonContainer.Active;
    }

    IEnumerator<Wait> HideLoadingScreen()
    {
        for (var retries = 0; retries <= kMAX_LOADING_RETRIES; retries++)
        {
            if (retries > 0) Log.Error("DashboardManager: Loading screen is still active - retrying...");
            Log.Info("DashboardManager: Hide loading screen");
            GameEventMessage.Send(Events.ON_HIDE_LOADING_SCREEN);
            yield return Wait.Seconds(kLOADING_CHECK_SECONDS);
            if (!SceneChecker.IsLoading || HasClickedPlay) yield break;
        }
        Log.Info("DashboardManager: Loading screen force unload");
        if (SceneChecker.GetScene("loading", out var loading)) Scenes.Unload(loading);
    }
}
