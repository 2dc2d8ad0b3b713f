namespace TovraSDK;

// What the cheats do, and what a build that allows them can use for it.
public sealed partial class TovraSdkCheats
{
    const int kANIMATION_TIMEOUT_MILLISECONDS = 20_000;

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
