namespace TovraSDK;

// For games that cost points: the balance counts down by the cost of a game.
public sealed partial class PointsAnimation
{
    const float DeductSeconds = 0.6f;

    bool _deduct, _deductComplete;

    /// <summary>For a button or an animation: takes the cost of a game off the balance.</summary>
    public void ToggleToDeduct()
    {
        Log.Info("PointsAnimation: ToggleToDeduct()");
        Run(ShowPoints());
        AnimationTime = DeductSeconds;
        _newBalance = (_userRewardConfig?.TovraPoints ?? 0) - _pointsPerGame;
        Log.Info($"Points per game: {_pointsPerGame}; new total: {_newBalance}");
        _deduct = true;
        SetDesiredNumber();
    }

    void CheckDeducted()
    {
        if (_deductComplete || _currentNumber != _newBalance) return;
        _deductComplete = true;
        Run(Tell());

        static IEnumerator<Wait> Tell()
        {
            Log.Info("PointsAnimation: Deduct is complete.");
            yield return new WaitForSecondsUnscaled(0.5f);
            OnPointsDeducted();
        }
    }
}
