namespace TovraSDK;

// Whether the player can cash out, and if not, why.
public sealed partial class DashboardManager
{
    UserCashoutConfig? userCashoutConfig;

    /// <summary>Holds what belongs to the cash-out.</summary>
    public SceneObject CashOutButtonContainer { get; init; } = null!;

    /// <summary>Takes its place for who can't have it: nobody, or a guest with too few points.</summary>
    public SceneObject SignedOutButtonContainer { get; init; } = null!;

    /// <summary>Fills with the points on their way to a cash-out.</summary>
    public Image? CashOutProgress { get; init; }

    /// <summary>The points that a cash-out takes.</summary>
    public Label? CashOutGoal { get; init; }

    /// <summary>Seen while the player can cash out.</summary>
    public IReadOnlyList<SceneObject> CashOutButtons { get; init; } = [];

    /// <summary>Seen while the player can't; each with an image, and a shine if it likes.</summary>
    public IReadOnlyList<SceneObject> CashOutUnavailableButtons { get; init; } = [];

    /// <summary>Says that there are too few points.</summary>
    public IReadOnlyList<SceneObject> CashOutNotEnoughPoints { get; init; } = [];

    /// <summary>Says that the last cash-out is still under way.</summary>
    public IReadOnlyList<SceneObject> CashOutProcessing { get; init; } = [];

    /// <summary>Says that the last cash-out has arrived.</summary>
    public IReadOnlyList<SceneObject> CashOutComplete { get; init; } = [];

    /// <summary>Says when the next cash-out is possible.</summary>
    public IReadOnlyList<SceneObject> CashOutTimers { get; init; } = [];

    /// <summary>The times in these.</summary>
    public IReadOnlyList<Label> CashOutResetTime { get; init; } = [];

    /// <summary>Mark a cash-out that is looked into.</summary>
    public IReadOnlyList<SceneObject> CashOutPendingReview { get; init; } = [];

    /// <summary>The ground of an unavailable button that has good news.</summary>
    public BoxStyle CashOutGreenBG { get; init; }

    /// <summary>The ground of an unavailable button that has none.</summary>
    public BoxStyle CashOutGrayBG { get; init; }

    /// <summary>The player wants to cash out.</summary>
    public void OnCashoutButtonPressed()
    {
        Log.Info("DashboardManager: Cash Out Button pressed");
        SoundEffects.Play(sounds => sounds.cashOutButton);
        ULog.LogEvent("clicked_cashout", "can_cash_out", CashOutUnavailableButtons.Any(button => button.ActiveInScene) ? 0 : 1);
        if (userCashoutConfig is not null && CashOutPendingReview.Any(mark => mark.ActiveInScene))
            Tell("Pending Review", userCashoutConfig.PendingReviewMessage ?? "");
        else if (UIController.Instance is not { CashOut: not null } views)
            Tell("Coming soon", "Cash-out opens in one of the next versions. Your points are safe until then.");
        else if (!Auth.User.IsLimitedAccount && Auth.User.Email == "")
            Tell("No Tovra Email", "Please connect an email to your Tovra account in order to cash out.", OnAccountSettingsButtonPressed);
        else
        {
            views.ChangeShowAnimation(UIController.View.CashOut, UIController.ShowAnimation.FromBottom);
            views.ChangeHideAnimation(UIController.View.Dashboard, UIController.HideAnimation.ToTop);
            views.ToCashOut();
        }

        static void Tell(string title, string message, Action? dismissed = null) =>
            new Alert(title, message, cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).SetOnDismiss(dismissed).Show();
    }

    async Task InitCashoutConfig()
    {
        Log.Info("DashboardManager: Fetching user cash out config...");
        try
        {
            userCashoutConfig = await _userDataManager.UpdateUserCashoutConfig();
        }
        catch (OperationCanceledException)
        {
            Log.Warning("DashboardManager: User cash out config fetch was cancelled.");
            return;
        }
        if (userCashoutConfig is null || IsDestroyed) return;
        Log.Info("DashboardManager: Toggling cash out button based on cash out config...");
        ToggleCashOutAvailability(userCashoutConfig);
        CashOutGoal?.Text = Formatting.FormatTovraPoints(userCashoutConfig.MinRequiredPoints);
        CashOutProgress?.Fill = (float)(_userRewardConfig?.TovraPoints ?? 0) / Math.Max(1, userCashoutConfig.MinRequiredPoints);
    }

    void ToggleCashOutAvailability(UserCashoutConfig config)
    {
        var last = config.LastCashOut ?? LastCashOut.Empty;
        Log.Info($"DashboardManager: Handling CashoutUnavailableType[{config.ErrorCode}], last cash-out [{last.Status}]");
        switch (config.ErrorCode)
        {
            case "NONE":
                Show(CashOutButtons, true);
                Show(CashOutUnavailableButtons, false);
                break;
            case "BELOW_MINIMUM_POINTS":
                ShowUnavailable(CashOutNotEnoughPoints);
                break;
            case "TOO_SOON" when last.Status is "PENDING" or "PENDING_LIGHTNING":
                ShowUnavailable(CashOutProcessing, isGood: false);
                break;
            case "TOO_SOON":
                ShowUnavailable(last.UserNotified ? CashOutTimers : CashOutComplete, isGood: !last.UserNotified);
                break;
            default:
                if (config.ErrorCode != "NO_PLATFORM")
                    Log.Error("DashboardManager: ToggleCashOutUIButton() => Unknown cash out unavailable type - disabling button.");
                ShowUnavailable([]);
                Show(CashOutUnavailableButtons, false);
                break;
        }
    }

    /// <summary>Shows why the player can't cash out.</summary>
    /// <param name="why">The labels that say it.</param>
    /// <param name="isGood">Whether that is good news; none leaves the looks as they are.</param>
    void ShowUnavailable(IReadOnlyList<SceneObject> why, bool? isGood = null)
    {
        foreach (var labels in new[] { CashOutNotEnoughPoints, CashOutProcessing, CashOutComplete, CashOutTimers }) Show(labels, labels == why);
        Show(CashOutButtons, false);
        Show(CashOutUnavailableButtons, true);
        if (isGood is not { } good) return;
        foreach (var button in CashOutUnavailableButtons)
        {
            button.Get<Image>()?.Box = good ? CashOutGreenBG : CashOutGrayBG;
            if (good) button.Get<Shine>()?.PlayShine();
            else button.Get<Shine>()?.StopShine();
        }
    }

    static void Show(IReadOnlyList<SceneObject> things, bool on)
    {
        foreach (var thing in things) thing.Active = on;
    }
}
