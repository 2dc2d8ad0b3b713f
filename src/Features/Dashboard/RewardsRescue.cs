namespace TovraSDK;

/// <summary>What can be done when the rewards can't be fetched: wait, ask the player to try again, or play as somebody else.</summary>
/// <param name="life">Ends with the screen that needs them.</param>
sealed class RewardsRescue(CancellationToken life)
{
    const float kOFFLINE_RETRY_SECONDS = 1;
    const int kMAX_VAIN_TRIES = 3;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<RewardsRescue>();

    int vainTries;

    /// <summary>Completes the source in the end: with rewards, or with none.</summary>
    public async void HandleUserRewardConfigInitFailure(TaskCompletionSource<UserRewardConfig?> tcs, Exception error)
    {
        error.TryGetException<FunctionException>(out var call);
        var isNobody = call is { Code: FunctionError.Unauthenticated, InnerException: null }; // A sign-in that is void has its own failure inside.
        if ((isNobody || call?.IsOffline() == true) && vainTries++ < kMAX_VAIN_TRIES)
        {
            Log.Info($"URC init failure: {(isNobody ? "nobody is signed in" : "user is offline")}. Waiting");
            if (await (isNobody ? WaitForPlayer() : WaitForConnection())) Retry(tcs);
            else tcs.TrySetResult(null);
            return;
        }
        if (CloudUtil.TryGetCloudException(error, out var cloud))
        {
            if (cloud.Code == (int)AuthError.TokenExpired)
            {
                LogOut(tcs);
                return;
            }
            log.LogLong($"user reward config init failure: error code {cloud.Code} not handled");
        }
        if (error is UserChangedException)
        {
            Log.Error($"user changed: {error.Message}");
            Retry(tcs, repair: false);
        }
        else if (Auth.User.IsLimitedAccount)
        {
            Ask("Please try again. There may be a problem with your connection.", "Quit", AppUtil.ExitGame);
        }
        else Ask("If this keeps happening, you might need to log out.", "Log out", () => LogOut(tcs));

        void Ask(string advice, string otherWay, Action other) =>
            new Alert("Oops!", $"Something went wrong loading your account details! {advice}", cancelable: false)
                .SetPositiveButton("Retry", TryAnew).SetNegativeButton(otherWay, other).Show();

        void TryAnew()
        {
            vainTries = 0;
            Retry(tcs);
        }
    }

    async void Retry(TaskCompletionSource<UserRewardConfig?> tcs, bool repair = true)
    {
        try
        {
            tcs.TrySetResult(await UserDataManager.Instance.GetUserRewardConfig(forceUpdate: true, repair ? HandleUserRewardConfigInitFailure : null));
        }
        catch (Exception e)
        {
            tcs.TrySetException(e);
        }
    }

    static async void LogOut(TaskCompletionSource<UserRewardConfig?> tcs)
    {
        try
        {
            await Auth.User.SwitchToLimitedAccountAsync();
            tcs.TrySetResult(null);
        }
        catch (Exception e)
        {
            tcs.TrySetException(e);
        }
    }

    // The guest's sign-in asks the player by itself; false when the screen is gone.
    async Task<bool> WaitForPlayer()
    {
        await Auth.User.GetUidAsync().WaitAsync(life).End();
        return !life.IsCancellationRequested;
    }

    // The check tells the player, who decides when to look again; false when the screen is gone.
    async Task<bool> WaitForConnection()
    {
        CheckNetworkHandler.Instance.CheckConnectionAsync();
        var look = TimeSpan.FromSeconds(kOFFLINE_RETRY_SECONDS);
        try
        {
            do await Task.Delay(look, App.Clock, life);
            while (!CheckNetworkHandler.Instance.IsConnected);
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
    }
}
