namespace TovraSDK;

public sealed partial class CashOutProgressDisplay
{
    static bool IsTimeToShow =>
        UserDataManager.Instance.UserRewardConfig is not null && !(PointsAnimation.IsCreated && PointsAnimation.Instance.IsBusyPlayingAnimation);

    /// <summary>Fetches what a cash-out takes, and shows how far the balance has come as soon as that is known and nothing moves.</summary>
    public async void SetupUIFireAndForget()
    {
        if (!Auth.User.IsAuthenticated)
        {
            SetProgress(0);
            return;
        }
        try
        {
            using var life = this.DestroyedOrExitedCancellationToken(out var token);
            await FetchCashoutConfigAsync();
            token.ThrowIfCancellationRequested();
            await Wait.Until(() => token.IsCancellationRequested || IsTimeToShow).AsTaskAsync();
            token.ThrowIfCancellationRequested();
            // So that one of the two events comes in any case, and the scene shows how it stands.
            _couldCashOutLastCheck = !IsAbleToCashOut(UserDataManager.Instance.UserRewardConfig);
            RefreshProgress(UserDataManager.Instance.UserRewardConfig);
        }
        catch (OperationCanceledException)
        {
            Log.Warning("SetupUIFireAndForget: cancelled");
        }
        catch (Exception e)
        {
            ULog.Log(e, "CashOutProgress");
        }
    }

    /// <summary>Fetches what a cash-out takes; it tries again every two minutes until that is known.</summary>
    public async Task FetchCashoutConfigAsync()
    {
        try
        {
            using var life = this.DestroyedOrExitedCancellationToken(out var token);
            while (!await TryFetch(token))
            {
                ULog.LogWarning("cashout config failed; waiting to retry");
                await Task.Delay(TimeSpan.FromSeconds(kDELAY_IF_CASHOUT_CONFIG_FAILS_SECONDS), App.Clock, token);
                if (UserDataManager.Instance.LastUserCashoutConfig is not null) break;
            }
        }
        catch (OperationCanceledException)
        {
            Log.Warning("FetchCashoutConfigIfNeeded: cancelled");
        }
        catch (Exception e)
        {
            Log.Error($"FetchCashoutConfigIfNeeded: {e}");
        }
    }

    async Task<bool> TryFetch(CancellationToken token)
    {
        ULog.LogVerbose("fetching cashout config");
        await CloudUtil.WaitForNetworkAccessAsync(nameof(FetchCashoutConfigAsync), token);
        token.ThrowIfCancellationRequested();
        var config = await TaskUtil.CreateRetryableTask(() => UserDataManager.Instance.UpdateUserCashoutConfig(), "FetchCashoutConfigIfNeeded", 3, token, 3);
        token.ThrowIfCancellationRequested();
        if (config is null) return false;
        _cashoutConfig = config;
        ULog.Log("cash out progress cashout config updated");
        return true;
    }
}
