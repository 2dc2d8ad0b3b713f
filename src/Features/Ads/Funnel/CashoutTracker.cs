using System.Text.Json.Serialization.Metadata;

namespace TovraSDK;

/// <summary>Tells of the player's first cash-out, also of one that was made elsewhere or before there was this tracker.</summary>
public sealed class CashoutTracker : DownFunnelEvent
{
    PersistentData _persistent;

    internal struct PersistentData : IStored<PersistentData>
    {
        public bool triggered;

        public static JsonTypeInfo<PersistentData> Format => FunnelFormat.Default.CashoutTracker;
    }

    public override bool HasTriggered => _persistent.triggered;

    protected override void ReadRecord() => _persistent.LoadStructFromPrefs(PrefsKey);

    protected override void Watch()
    {
        CashOut.OnCashoutComplete += OnCashoutComplete;
        CashOutVerification.OnVerified += OnCashout;
        Auth.IdentityChangedImmediate += OnAuthStateChanged;
    }

    protected override void Disabled()
    {
        CashOut.OnCashoutComplete -= OnCashoutComplete;
        CashOutVerification.OnVerified -= OnCashout;
        Auth.IdentityChangedImmediate -= OnAuthStateChanged;
    }

    void OnCashoutComplete(bool status, CashOut.CashoutPlatform platform) => OnCashout();

    void OnAuthStateChanged(Auth.IProxyUser user)
    {
        if (user.IsStandardAccount) CheckCashoutStatus();
    }

    async void CheckCashoutStatus()
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            Log.LogVerbose("checking cashout status");
            var config = await UserDataManager.Instance.UpdateUserCashoutConfig();
            token.ThrowIfCancellationRequested();
            if (config is null) Log.LogError("cashout config is null; unable to determine cashout status");
            else if (!config.HasCashedOutBefore) Log.LogVerbose("user has not cashed out before");
            else
            {
                Log.LogVerbose($"have not triggered and user cashed out before to {config.LastWithdrawEmail}");
                OnCashout();
            }
        }
        catch (OperationCanceledException)
        {
            Log.LogWarning("CheckCashoutStatus cancelled");
        }
        catch (Exception e)
        {
            Log.Log(e, nameof(CheckCashoutStatus));
        }
    }

    // Several checks can be under way at once.
    void OnCashout()
    {
        if (HasTriggered) return;
        _persistent.triggered = true;
        _persistent.SaveStructToPrefs(PrefsKey);
        Trigger();
        Active = false;
    }
}
