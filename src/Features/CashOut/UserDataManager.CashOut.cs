namespace TovraSDK;

// Whether and how the player can cash out.
public sealed partial class UserDataManager
{
    static readonly string CashoutConfigFunc = "tovrasdk-cashoutConfig";

    /// <summary>Fetches and announces it; none when that fails.</summary>
    public async Task<UserCashoutConfig?> UpdateUserCashoutConfig()
    {
        try
        {
            var reply = await CloudFunctions.CallHttpsFunctionAsync(CashoutConfigFunc).MeasureTime(nameof(UpdateUserCashoutConfig));
            LastUserCashoutConfig = UserCashoutConfig.From(reply);
            OnUserCashoutConfigUpdated(LastUserCashoutConfig);
            return LastUserCashoutConfig;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            log.Log(e, nameof(UpdateUserCashoutConfig));
            return null;
        }
    }

    /// <inheritdoc cref="UpdateUserCashoutConfig"/>
    public async void UpdateUserCashoutConfigFireAndForget() => await UpdateUserCashoutConfig();
}
