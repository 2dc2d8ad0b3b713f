namespace TovraSDK;

/// <summary>Shows the id of the account that plays.</summary>
public sealed class AccountUidDisplay : Component
{
    const int GuestEnding = 2; // "_L"

    public required Label accountUidLabel { get; init; }

    /// <summary>Whether the ending that marks guests is left out.</summary>
    public bool trimTrailingL { get; init; } = true;

    protected override void Enabled()
    {
        accountUidLabel.Text = "";
        Auth.IdentityChangedImmediate += Show;
    }

    protected override void Disabled() => Auth.IdentityChangedImmediate -= Show;

    async void Show(Auth.IProxyUser user)
    {
        try
        {
            using var life = this.DestroyedOrExitedCancellationToken(out var token);
            var uid = await Auth.User.GetUidAsync();
            if (string.IsNullOrEmpty(uid) && EnvironmentHelper.IsLimitedAccountEnabled) Log.Error("account uid display: received empty uid");
            if (token.IsCancellationRequested) return;
            if (trimTrailingL && Auth.HasLimitedAccountSuffix(uid)) uid = uid![..^GuestEnding];
            accountUidLabel.Text = string.IsNullOrEmpty(uid) ? "<unknown>" : uid;
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }
}
