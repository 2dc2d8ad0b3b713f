namespace TovraSDK;

// What can still be done when a request for the rewards fails.
public sealed partial class UserDataManager
{
    /// <summary>
    /// May repair a failed request, by asking the player for example. It has to complete the source: with rewards to take, or with
    /// none.
    /// </summary>
    public delegate void UserRewardConfigExceptionHandler(TaskCompletionSource<UserRewardConfig?> tcs, Exception error);

    async Task Repair(UserRewardConfigExceptionHandler? exceptionHandler, Exception failure, string source)
    {
        if (exceptionHandler is null) return;
        log.Log("an exception handler was provided");
        try
        {
            var repaired = MainThread.Completion<UserRewardConfig?>();
            exceptionHandler(repaired, failure);
            if (await repaired.Task is { } config) UserRewardConfig = config;
        }
        catch (Exception e)
        {
            log.Log(e, source);
        }
    }
}
