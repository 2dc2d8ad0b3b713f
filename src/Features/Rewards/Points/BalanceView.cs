namespace TovraSDK;

/// <summary>The balance beside the game: the number, how far it has come towards a cash-out, and whether it is enough for one.</summary>
sealed class BalanceView(Label number, CashOutProgressDisplay progress, Animator canCashOut)
{
    int? shown;
    bool wasReady;

    /// <summary>Whether it has been shown if the balance is enough.</summary>
    public bool IsSetUp { get; private set; }

    /// <summary>Whether the player could cash out now.</summary>
    public bool IsReady => progress.IsAbleToCashOut(UserDataManager.Instance.UserRewardConfig);

    /// <summary>Shows the balance; one that is no longer known stays until <see cref="Forget"/>.</summary>
    public void Follow()
    {
        if (Balance.Shown is not { } points) return;
        if (points != shown) number.Text = Formatting.FormatTovraPoints(points);
        shown = points;
        progress.SetProgress(progress.GetCashoutProgressFraction01(points));
    }

    /// <summary>Shows that the balance isn't known.</summary>
    public void Forget() => (shown, number.Text) = (null, "?");

    /// <summary>Shows whether the balance is enough for a cash-out; the first time nothing is celebrated yet.</summary>
    public void ShowReady(bool instantly)
    {
        progress.RefreshProgress(UserDataManager.Instance.UserRewardConfig);
        var isReady = IsReady && IsSetUp;
        Log.Info($"PointsAnimation: able to cash out {IsReady}; initial setup {!IsSetUp}; can now cash out {isReady}");
        canCashOut.Set("CanCashOut", isReady);
        if (isReady && instantly) canCashOut.Fire("ReadyInstant");
        else
        {
            if (isReady && wasReady)
            {
                Log.Info("PointsAnimation: cash out ready animation has already played, so just trigger bounce");
                canCashOut.Fire("Bounce");
            }
            canCashOut.Reset("ReadyInstant");
        }
        (IsSetUp, wasReady) = (true, isReady);
    }
}
