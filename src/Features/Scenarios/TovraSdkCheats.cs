namespace TovraSDK;

/// <summary>
/// Rewards without playing, for the buttons of a developers' screen. Builds for players refuse them all; there are no others yet.
/// </summary>
public sealed partial class TovraSdkCheats : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<TovraSdkCheats>();

    /// <summary>Raised when a cheat has ended.</summary>
    public Signal finishedReward { get; init; } = new();

    /// <summary>Completes some levels.</summary>
    public void RewardUserWithLevelComplete(int howMany)
    {
        if (!EnvironmentHelper.IsStaging)
        {
            log.LogError("no cheating in prod builds");
            return;
        }
        if (howMany <= 0) throw new ArgumentOutOfRangeException(nameof(howMany), "howMany is <= 0");
        log.Log($"Cheating level complete ({howMany} times)...");
        End(RewardUserWithLevelComplete(GetCancellationToken(), howMany));
    }

    /// <summary>Shows the end of a level that nobody played.</summary>
    public void RewardUserWithFakeLevelComplete(float multiplier) => RunRewardLogic(async () =>
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        await RewardUserWithFakeLevelComplete(token, GetCelebrationLevel(), GetFakeTierLevel(), fakePointsAwarded: 0,
            oldQuestProgress: 0, newQuestProgress: 0, questMaxProgress: 0, currentStreakPoints: 0, Math.Max(multiplier, GetFakeMultiplier()));
    });

    /// <summary>Shows progress towards a cash-out that is possible then.</summary>
    public void RewardUserWithFakeLevelCompleteCashoutProgressCanCashOut(float cashoutProgress) =>
        RunRewardLogic(() => FakeLevelCompleteWithPortionCashoutProgress(0, cashoutProgress, completedQuest: false, cashoutTimerEnded: true));

    /// <summary>Shows progress towards a cash-out for which the player has to wait.</summary>
    public void RewardUserWithFakeLevelCompleteCashoutProgressCannotCashOut(float cashoutProgress) =>
        RunRewardLogic(() => FakeLevelCompleteWithPortionCashoutProgress(0, cashoutProgress, completedQuest: false, cashoutTimerEnded: false));

    /// <summary>Shows a level after which there is nothing left to fill.</summary>
    public void RewardUserWithFakeLevelCompleteCashoutAlreadyFull() =>
        RunRewardLogic(() => FakeLevelCompleteWithPortionCashoutProgress(1, 0, completedQuest: false, cashoutTimerEnded: true));

    void RunRewardLogic(Func<Task> cheat)
    {
        log.Log("Cheating fake level complete...");
        End(cheat());
    }

    async void End(Task cheat)
    {
        try
        {
            await cheat;
        }
        catch (OperationCanceledException) { }
        catch (Exception)
        {
            Alert.SomethingWentWrong().Show();
        }
        finishedReward.Raise();
    }
}
