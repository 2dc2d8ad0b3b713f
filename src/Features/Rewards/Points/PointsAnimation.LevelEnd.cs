/*
 * Takes the result of a completed level and prepares all that the overlay shows for it. A result
 * that arrives while another is playing waits its turn, then replaces the stored result and
 * rewards. The balance is set back to what it was before the level, the labels are filled, and
 * party power starts the visible part. The multiplier, tier and new balance stay in fields,
 * because the panel and the coins read them later.
 */
namespace TovraSDK;

// What is shown when a level has earned something.
public sealed partial class PointsAnimation
{
    float _multiplier = 1;
    RewardTier? _currRewardTier;

    bool HasMultiplier => _multiplier != 1;

    async void OnLevelComplete(LevelCompletedResult? result)
    {
        if (!App.Running || IsShuttingDown || result is null) return;
        if (IsBusyPlayingAnimation)
        {
            Log.Warning("PointsAnimation: OnLevelComplete => animation is currently playing, waiting");
            await WaitWhileBusy(App.Exit);
            // Somebody else may play by now.
            if (IsShuttingDown || !result.RewardConfig.IsForCurrentUser()) return;
        }
        Log.Info("PointsAnimation OnLevelComplete");
        // Has to run before the current rewards are overwritten below. Without current rewards the
        // comparison is false, so this gives null as well.
        PreviousUserRewardConfig = CurrentUserRewardConfig?.IsLimitedAccount == result.RewardConfig.IsLimitedAccount ? CurrentUserRewardConfig : null;
        (CurrentLevelCompletedResult, CurrentUserRewardConfig) = (result, result.RewardConfig);
        SetUpAnimation(result);
        if (!SceneChecker.IsInGameScene) Run(HideWhenDone());
    }

    // Several callers may wait at once, and the first to go on makes the others wait again.
    async Task WaitWhileBusy(CancellationToken token)
    {
        // Cancelling ends the wait by turning the condition false, so the caller must check for
        // itself whether to go on.
        while (IsBusyPlayingAnimation && !token.IsCancellationRequested)
            await Wait.While(() => IsBusyPlayingAnimation && !token.IsCancellationRequested).AsTaskAsync();
    }

    void SetUpAnimation(LevelCompletedResult result)
    {
        try
        {
            Log.Info("PointsAnimation: SetUpAnimation()");
            var (rewards, points) = (result.RewardConfig, result.PointsAwarded);
            // The rewards already include the award: with 1,200 points of which 200 were just
            // earned, counting starts at 1,000.
            ShowBalance(rewards.TovraPoints - points);
            ULog.Log($"PointsAnimation: Old balance: [{rewards.TovraPoints - points:n0}], New balance: [{rewards.TovraPoints:n0}]");
            LogStreak(result);
            if (points == 0) return;
            // A multiplier of 0 stands for none.
            _multiplier = rewards.Multiplier > 0 ? rewards.Multiplier : 1;
            Log.Info($"Multiplier: {_multiplier}");
            HandleMultiplier(points, result);
            // Levels outside 1 to 3 take the nearest tier, so 0 gives index 0 and 5 gives index 2.
            // If the list is shorter the tier is null, and the explosion is skipped.
            _currRewardTier = RewardTiers.ElementAtOrDefault(Math.Clamp(result.CelebrationLevel, 1, 3) - 1);
            _waitingForAnimations = true;
            PartyPower.Instance.AnimatePartyPower(result);
        }
        catch (Exception e)
        {
            // Clearing the flag after a failure keeps later results from waiting for an animation
            // that never ends.
            ULog.LogError($"PointsAnimation: SetupAnimation() => [Failed] - Reason: {e}");
            _waitingForAnimations = false;
        }
    }

    void HandleMultiplier(int pointsAwarded, LevelCompletedResult result)
    {
        var multiplier = UserRewardConfig.GetFormattedMultiplier(_multiplier);
        // The award is already multiplied, so it is divided back and rounded up: 250 at 1.5 gives
        // 167.
        var points = (int)MathF.Ceiling(pointsAwarded / _multiplier);
        PostMultiplierPointsEarned.Text = Formatting.FormatTovraPoints(pointsAwarded);
        PreMultiplierPointsEarned.Text = Formatting.FormatTovraPoints(points);
        MultiplierText.Text = $"{multiplier}x";
        _newBalance = result.RewardConfig.TovraPoints;
        foreach (var slot in PointsEarned_Slots?.Children ?? [])
            slot.Get<Label>()?.Text = Formatting.FormatTovraPoints(slot.Name == "Text - Points Earned" ? points : Decoy(points));
        ULog.LogLong($"PointsAnimation: Earned {points:N0} points with {multiplier}x for a total of {pointsAwarded:N0} points");
        ULog.Log($"PointsAnimation: Earned {result.StreakPointsAwarded} streak points");
    }

    static int Decoy(int points)
    {
        var least = (int)MathF.Ceiling(points / 4f);
        // For 100 points the lower bound is 25; for 1 point both bounds are 1, so there is no
        // range to draw from.
        return least < points ? Chance.Int(least, points) : least;
    }

    void LogStreak(LevelCompletedResult result)
    {
        var points = result.RewardConfig.StreakConfig.Points;
        ULog.Log(PreviousUserRewardConfig is { StreakConfig: var before } && result.StreakPointsAwarded >= 1
            ? $"PointsAnimation: Old streak balance: [{before.Points:n0}], New balance: [{points:n0}], Earned: [{result.StreakPointsAwarded:n0}]"
            : $"PointsAnimation: New streak balance: [{points:n0}]");
    }
}
