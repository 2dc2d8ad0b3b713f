namespace TovraSDK;

/// <summary>Shows how far the balance has come towards a cash-out, and tells when one becomes possible.</summary>
public sealed class CashOutProgressDisplay : Component
{
    const float kDELAY_IF_CASHOUT_CONFIG_FAILS_SECONDS = 120;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CashOutProgressDisplay>();

    bool _subscribed, _couldCashOutLastCheck;
    UserCashoutConfig? _cashoutConfig;

    /// <summary>Filled as far as the balance has come.</summary>
    public required Image fillBar { get; init; }

    /// <summary>Raised when the player can cash out from now on.</summary>
    public Signal onCashoutBecameAvailable { get; init; } = new();

    /// <summary>Raised when the player no longer can.</summary>
    public Signal onCashoutBecameUnavailable { get; init; } = new();

    /// <summary>Raised by the animation that celebrates it.</summary>
    public Signal onFlashAppears { get; init; } = new();

    /// <inheritdoc cref="onFlashAppears"/>
    public Signal onFirstShine { get; init; } = new();

    /// <inheritdoc cref="onFlashAppears"/>
    public Signal onSecondShine { get; init; } = new();

    /// <summary>Whether the player could cash out with this balance now, and how far it has come, from 0 to 1.</summary>
    public bool IsAbleToCashOut(UserRewardConfig? urc, out float progressFraction01)
    {
        progressFraction01 = 0;
        if (!Auth.User.IsAuthenticated || _cashoutConfig is not { MinRequiredPoints: not 0 } config || urc is null) return false;
        progressFraction01 = GetCashoutProgressFraction01(urc.TovraPoints);
        // These two reasons may have passed since the back end was asked.
        var isPossible = config.IsCashoutAvailable || config.ErrorCode is "BELOW_MINIMUM_POINTS" or "TOO_SOON";
        return isPossible && urc.TovraPoints >= config.MinRequiredPoints && App.Clock.GetUtcNow().ToUnixTimeMilliseconds() > config.NextCashoutAvailableAt;
    }

    /// <inheritdoc cref="IsAbleToCashOut(UserRewardConfig?, out float)"/>
    public bool IsAbleToCashOut(UserRewardConfig? urc) => IsAbleToCashOut(urc, out _);

    /// <summary>How far a balance would have come, from 0 to 1.</summary>
    public float GetCashoutProgressFraction01(int numPoints) =>
        _cashoutConfig is { MinRequiredPoints: not 0 and var needed } ? Math.Clamp((float)numPoints / needed, 0, 1) : 0;

    /// <summary>Fills the bar.</summary>
    public void SetProgress(float fraction) => fillBar.Fill = fraction;

    /// <summary>Fills the bar as the balance asks, and tells when a cash-out has become possible or impossible.</summary>
    public void RefreshProgress(UserRewardConfig? urc)
    {
        var able = IsAbleToCashOut(urc, out var fraction);
        SetProgress(fraction);
        if (able == _couldCashOutLastCheck) return;
        _couldCashOutLastCheck = able;
        (able ? onCashoutBecameAvailable : onCashoutBecameUnavailable).Raise();
    }

    /// <inheritdoc cref="onFlashAppears"/>
    public void BigFlashAppears() => onFlashAppears.Raise();

    /// <inheritdoc cref="onFlashAppears"/>
    public void FirstShineAppears() => onFirstShine.Raise();

    /// <inheritdoc cref="onFlashAppears"/>
    public void SecondShineAppears() => onSecondShine.Raise();

    protected override void Started()
    {
        _subscribed = true;
        CashOut.OnCashoutComplete += OnCashoutComplete;
        Auth.IdentityChangedImmediate += OnIdentityChanged;
        UserDataManager.OnUserCashoutConfigUpdated += OnCashoutConfigUpdated;
    }

    protected override void Destroyed()
    {
        if (!_subscribed) return;
        UserDataManager.OnUserCashoutConfigUpdated -= OnCashoutConfigUpdated;
        Auth.IdentityChangedImmediate -= OnIdentityChanged;
        CashOut.OnCashoutComplete -= OnCashoutComplete;
    }

    void OnIdentityChanged(Auth.IProxyUser user)
    {
        _cashoutConfig = null;
        SetupUIFireAndForget();
    }

    void OnCashoutComplete(bool status, CashOut.CashoutPlatform platform) => SetupUIFireAndForget();

    void OnCashoutConfigUpdated(UserCashoutConfig config) => _cashoutConfig = config;

    // What a cash-out takes: the back end knows it.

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
            log.Log(e, "CashOutProgress");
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
                log.LogWarning("cashout config failed; waiting to retry");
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

    /// <inheritdoc cref="FetchCashoutConfigAsync"/>
    public async void FetchCashoutConfigFireAndForget() => await FetchCashoutConfigAsync();

    async Task<bool> TryFetch(CancellationToken token)
    {
        log.LogVerbose("fetching cashout config");
        await CloudUtil.WaitForNetworkAccessAsync(nameof(FetchCashoutConfigAsync), token);
        token.ThrowIfCancellationRequested();
        var config = await TaskUtil.CreateRetryableTask(() => UserDataManager.Instance.UpdateUserCashoutConfig(), "FetchCashoutConfigIfNeeded", 3, token, 3);
        token.ThrowIfCancellationRequested();
        if (config is null) return false;
        _cashoutConfig = config;
        log.Log("cash out progress cashout config updated");
        return true;
    }
}
