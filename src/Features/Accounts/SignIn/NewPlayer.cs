namespace TovraSDK;

/// <summary>Tells when the dashboard has been built for somebody who hasn't played until now.</summary>
public sealed class NewPlayer : Component
{
    const int LongestSetUp = 20; // In seconds.

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<NewPlayer>();

    /// <summary>Raised when it stands, and when that takes too long.</summary>
    public required Signal newUserRewardConfigFetched { get; init; }

    protected override void Enabled() => Auth.IdentityChanged += UserIdentityChanged;

    protected override void Disabled() => Auth.IdentityChanged -= UserIdentityChanged;

    async void UserIdentityChanged(Auth.IProxyUser user)
    {
        log.Log("somebody else plays; waiting for the dashboard");
        using var life = this.DestroyedOrExitedCancellationTokenSource(out var source);
        try
        {
            await DashboardManager.WaitForUIConfiguredAsync(source, TimeSpan.FromSeconds(LongestSetUp));
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("the wait for the dashboard was cancelled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(UserIdentityChanged));
            Alert.SomethingWentWrong().Show();
            UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
        }
        if (App.Running) newUserRewardConfigFetched.Raise();
    }
}
