namespace TovraSDK;

/// <summary>Whether the player can cash out, and if not, why. A press there calls <see cref="DashboardManager.OnCashoutButtonPressed"/>.</summary>
public sealed record CashOutView
{
    readonly Countdown untilCashOut = new();
    bool isCounting;

    /// <summary>Holds what belongs to the cash-out.</summary>
    public required SceneObject CashOutButtonContainer { get; init; }

    /// <summary>Seen by who can't have a cash-out: nobody, or a guest with too few points. It leads to the sign-in.</summary>
    public required SceneObject SignedOutButtonContainer { get; init; }

    /// <summary>Tells a guest how far the cash-out is, once that is known.</summary>
    public required SceneObject CashOutDistance { get; init; }

    /// <summary>Fill with the points on their way to a cash-out.</summary>
    public required Image[] CashOutProgress { get; init; }

    /// <summary>Show the points that a cash-out takes.</summary>
    public required Label[] CashOutGoal { get; init; }

    /// <summary>Seen while the player can cash out.</summary>
    public required SceneObject[] CashOutButtons { get; init; }

    /// <summary>Seen while the player can't cash out; each with an image, and a shine if it likes.</summary>
    public required SceneObject[] CashOutUnavailableButtons { get; init; }

    /// <summary>Says how far the cash-out is.</summary>
    public required SceneObject[] CashOutNotEnoughPoints { get; init; }

    /// <summary>Says that the last cash-out is still under way.</summary>
    public required SceneObject[] CashOutProcessing { get; init; }

    /// <summary>Says that the last cash-out has arrived.</summary>
    public required SceneObject[] CashOutComplete { get; init; }

    /// <summary>Says when the next cash-out is possible.</summary>
    public required SceneObject[] CashOutTimers { get; init; }

    /// <summary>Show the time until the next cash-out.</summary>
    public required Label[] CashOutResetTime { get; init; }

    /// <summary>Mark a cash-out that is looked into.</summary>
    public SceneObject[] CashOutPendingReview { get; init; } = [];

    /// <summary>The ground of an unavailable button that has good news.</summary>
    public required BoxStyle CashOutGreenBG { get; init; }

    /// <summary>The ground of an unavailable button that has no good news.</summary>
    public required BoxStyle CashOutGrayBG { get; init; }

    /// <summary>Shows how the cash-out stands, or how far a balance has come; neither while that isn't known.</summary>
    /// <param name="config">What the back end has told last.</param>
    /// <param name="points">The balance.</param>
    /// <param name="isOffered">Whether the player sees the way to the cash-out, or what takes its place.</param>
    public void Show(UserCashoutConfig? config, int points, bool isOffered)
    {
        (CashOutButtonContainer.Active, SignedOutButtonContainer.Active) = (isOffered && config is not null, !isOffered);
        CashOutDistance.Active = config is not null;
        if (config is null) return;
        ToggleCashOutAvailability(config);
        foreach (var goal in CashOutGoal) goal.Text = Formatting.FormatTovraPoints(config.MinRequiredPoints);
        foreach (var bar in CashOutProgress) bar.Fill = (float)points / Math.Max(1, config.MinRequiredPoints);
    }

    /// <summary>Counts down to the next cash-out; true when its time has come, and the back end may offer it.</summary>
    public bool CountDown(UserCashoutConfig? config)
    {
        var wasCounting = isCounting;
        isCounting = false;
        if (config is not { ErrorCode: "TOO_SOON", IsCashoutAvailable: false, NextCashoutAvailableAt: > 0 and var next }) return false;
        isCounting = untilCashOut.Show(next, CashOutResetTime);
        return wasCounting && !isCounting;
    }

    void ToggleCashOutAvailability(UserCashoutConfig config)
    {
        var last = config.LastCashOut ?? LastCashOut.Empty;
        Log.Info($"DashboardManager: Handling CashoutUnavailableType[{config.ErrorCode}], last cash-out [{last.Status}]");
        switch (config.ErrorCode)
        {
            case "NONE":
                CashOutButtons.SetActive(true);
                CashOutUnavailableButtons.SetActive(false);
                break;
            case "BELOW_MINIMUM_POINTS":
                ShowUnavailable(CashOutNotEnoughPoints);
                break;
            case "TOO_SOON" when last.IsOnItsWay:
                ShowUnavailable(CashOutProcessing);
                break;
            case "TOO_SOON":
                ShowUnavailable(last.UserNotified ? CashOutTimers : CashOutComplete, isGood: !last.UserNotified);
                break;
            default:
                if (config.ErrorCode != "NO_PLATFORM")
                    Log.Error("DashboardManager: ToggleCashOutUIButton() => Unknown cash out unavailable type - disabling button.");
                ShowUnavailable([]);
                CashOutUnavailableButtons.SetActive(false);
                break;
        }
    }

    /// <summary>Shows why the player can't cash out.</summary>
    /// <param name="why">The labels that say it.</param>
    /// <param name="isGood">Whether that is good news.</param>
    void ShowUnavailable(SceneObject[] why, bool isGood = false)
    {
        foreach (var labels in new[] { CashOutNotEnoughPoints, CashOutProcessing, CashOutComplete, CashOutTimers }) labels.SetActive(labels == why);
        CashOutButtons.SetActive(false);
        CashOutUnavailableButtons.SetActive(true);
        foreach (var button in CashOutUnavailableButtons)
        {
            button.Get<Image>()?.Box = isGood ? CashOutGreenBG : CashOutGrayBG;
            if (isGood) button.Get<Shine>()?.PlayShine();
            else button.Get<Shine>()?.StopShine();
        }
    }
}
