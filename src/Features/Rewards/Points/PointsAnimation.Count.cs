/*
 * Animates the balance from the number on display to _newBalance, which must be set before
 * SetDesiredNumber is called. That method fixes start, target and start time; Step then calls
 * Count, which derives the number from the real time elapsed. At the target, a deduction goes on
 * to CheckDeducted, while a gain goes through ShrinkPoints and HidePoints to HideWhenDone, which
 * slides the panel out. The flag _deduct decides between the two.
 */
namespace TovraSDK;

// How the balance counts to its new value, stays for a moment and leaves.
public sealed partial class PointsAnimation
{
    const float StaySeconds = 3;

    // Doubles, so that large balances end exactly where they should.
    double _initialNumber, _desiredNumber, _currentNumber, _startTimeOfPointsChanging;
    float _initialCashoutProgressFraction, _desiredCashoutProgressFraction;
    int _newBalance;
    /// <summary>
    /// Set by SetDesiredNumber and used up by the first ShrinkPoints, so a further one for the same
    /// count ends at once.
    /// </summary>
    bool _canShrink;

    /// <summary>Whether the balance is counting.</summary>
    public bool PointsChanging { get; private set; }

    /// <summary>Lets the balance leave as soon as there is nothing more to show.</summary>
    public void HidePoints()
    {
        Log.Info("PointsAnimation: HidePoints()");
        if (OffScreen && TotalPointsUI.Active) Run(HideWhenDone());
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        // && binds tighter than ||, so a deduction counts even while the panel is inactive, but a
        // gain waits until it is active.
        if (_deduct || PointsChanging && TotalPointsUI.ActiveInScene) Count();
    }

    void SetDesiredNumber()
    {
        var difference = _newBalance - _currentNumber;
        if (difference == 0) Log.Error("PointsAnimation: earned points is 0!");
        Log.Info($"PointsAnimation: New balance is {_newBalance} (Earned {difference} total points)");
        // Leaves before PointsChanging is set, so no count starts and no reward text is spawned.
        if (difference == 0) return;
        if (!_deduct)
        {
            _currRewardTier?.Text?.Spawn(TextUI);
            PointsChanging = true;
            PointEffectsAnim?.Set("Shine", true);
        }
        (_initialNumber, _desiredNumber, _startTimeOfPointsChanging) = (_currentNumber, _newBalance, Time.RealNow);
        _initialCashoutProgressFraction = CashOutProgress.GetCashoutProgressFraction01((int)Math.Floor(_currentNumber));
        _desiredCashoutProgressFraction = CashOutProgress.GetCashoutProgressFraction01(_newBalance);
        CashOutProgress.SetProgress(_initialCashoutProgressFraction);
        _canShrink = true;
    }

    void Count()
    {
        if (_currentNumber != _desiredNumber)
        {
            var t = AnimationTime > 0 ? Math.Clamp((Time.RealNow - _startTimeOfPointsChanging) / AnimationTime, 0, 1) : 1;
            // From 100 to 160 in 2 seconds, t is 0.25 after half a second and 115 is shown. At t =
            // 1 the target itself is taken, not a computed value, so the exact comparison below is
            // sure to succeed. An AnimationTime of 0 gets there at once, without a division.
            ShowBalance(t < 1 ? double.Lerp(_initialNumber, _desiredNumber, t) : _desiredNumber);
            CashOutProgress.SetProgress(float.Lerp(_initialCashoutProgressFraction, _desiredCashoutProgressFraction, (float)t));
        }
        if (_currentNumber != _desiredNumber) return;
        UpdateCanCashOutAnimationState(false);
        if (_deduct) CheckDeducted();
        else Run(ShrinkPoints());
    }

    void ShowBalance(double number)
    {
        _currentNumber = number;
        // The cast drops the fraction, so 115.9 is shown as 115, while _currentNumber keeps it for
        // the comparison with the target.
        NumPoints.Text = Formatting.FormatTovraPoints((int)number);
    }

    IEnumerator<Wait> ShrinkPoints()
    {
        Log.Info("PointsAnimation: Hide bar");
        if (!_canShrink) yield break;
        PointsChanging = _canShrink = false;
        PointEffectsAnim?.Set("Shine", false);
        yield return new WaitForSecondsUnscaled(StaySeconds);
        // If no game is being played by then, the panel stays until HidePoints is called from
        // elsewhere.
        if (PlatformGameManager.Instance?.GameStatus == PlatformGameState.Playing) HidePoints();
    }

    IEnumerator<Wait> HideWhenDone()
    {
        Log.Info("PointsAnimation: hide points scheduled");
        do
        {
            while (IsShowing) yield return Wait.NextFrame;
            // Only a limited account that could cash out gets the extra delay; for others the
            // panel leaves as soon as nothing is showing.
            if (!Auth.User.IsLimitedAccount || !CashOutProgress.IsAbleToCashOut(CurrentUserRewardConfig)) break;
            Log.Info("PointsAnimation: waiting to hide points because cash out is available on a limited account");
            yield return new WaitForSecondsUnscaled(extraDelayIfCanCashOutOnLimitedAccount);
        }
        while (IsShowing);   // the next result may have come meanwhile
        Log.Info("PointsAnimation: hiding points");
        TotalPointsAnim.Set("Slide", false);
    }

    bool IsShowing => PointsChanging || _deduct || _waitingForAnimations || ownAnimator.IsPlaying() || !PanelHasVanished();
}
