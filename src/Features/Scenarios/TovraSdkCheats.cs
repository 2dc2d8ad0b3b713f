namespace TovraSDK;

/// <summary>
/// Rewards without playing, for the buttons of a developers' screen. Builds for players refuse them all; there are no others yet.
/// </summary>
public sealed class TovraSdkCheats : Component
{
    const int kANIMATION_TIMEOUT_MILLISECONDS = 20_000;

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

    // What the cheats do, and what a build that allows them can use for it.

    /// <summary>Reports completed levels to the back end.</summary>
    public static Task RewardUserWithLevelComplete(CancellationToken cancelToken, int howMany) => Refuse();

    /// <summary>Shows the end of a level as if it had earned all this.</summary>
    public static Task RewardUserWithFakeLevelComplete(CancellationToken cancelToken, int celebrationLevel, int streakTierLevel, int fakePointsAwarded,
        int oldQuestProgress, int newQuestProgress, int questMaxProgress, int currentStreakPoints, float multiplier) => Refuse();

    /// <summary>Shows the end of a level that brings the player nearer to a cash-out.</summary>
    public static Task FakeLevelCompleteWithPortionCashoutProgress(float previousCashoutPortion, float cashoutProgressPortion,
        bool completedQuest, bool cashoutTimerEnded) => Task.FromException(new NotImplementedException());

    /// <summary>Fails unless the application runs.</summary>
    public static void ThrowIfNotPlaying()
    {
        if (!App.Running) throw new InvalidOperationException("Can't cheat in edit mode dummy");
    }

    /// <summary>Ends when the points of the last level have been shown, or after a while without that.</summary>
    public static async Task WaitForPointsAnimationToFinishAsync()
    {
        if (!PointsAnimation.IsCreated) return;
        var done = MainThread.Completion<bool>();
        PointsAnimation.OnPointAnimationDone += Complete;
        await Task.WhenAny(done.Task, Task.Delay(TimeSpan.FromMilliseconds(kANIMATION_TIMEOUT_MILLISECONDS), App.Clock, App.Exit));
        PointsAnimation.OnPointAnimationDone -= Complete;

        void Complete() => done.TrySetResult(true);
    }

    /// <summary>A token that ends with the application.</summary>
    public static CancellationToken GetCancellationToken() => App.Exit;

    /// <summary>How much a faked level is celebrated.</summary>
    public static int GetCelebrationLevel() => 3;

    /// <summary>The streak tier of a faked level.</summary>
    public static int GetFakeTierLevel() => 0;

    /// <summary>What multiplies the points of a faked level.</summary>
    public static float GetFakeMultiplier() => 1;

    static Task Refuse()
    {
        log.LogError("not enabled for prod builds");
        return Task.CompletedTask;
    }
}
