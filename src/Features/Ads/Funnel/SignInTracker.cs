/*
 * Watches for changes of identity and calls Trigger at the first one whose user has no limited
 * account. The stored flag hasSignedIn keeps that knowledge for later runs, where HasTriggered
 * reports it.
 */
using System.Text.Json.Serialization.Metadata;

namespace TovraSDK;

/// <summary>Tells when the player has an account of their own for the first time.</summary>
public sealed class SignInTracker : DownFunnelEvent
{
    PersistentData _persistent;

    internal struct PersistentData : IStored<PersistentData>
    {
        public bool hasSignedIn;

        public static JsonTypeInfo<PersistentData> Format => FunnelFormat.Default.SignInTracker;
    }

    public override bool HasTriggered => _persistent.hasSignedIn;

    protected override void ReadRecord() => _persistent.LoadStructFromPrefs(PrefsKey);

    protected override void Watch() => Auth.IdentityChangedImmediate += UserIdentityChanged;

    protected override void Disabled() => Auth.IdentityChangedImmediate -= UserIdentityChanged;

    void UserIdentityChanged(Auth.IProxyUser user)
    {
        try
        {
            // A change to a limited account is passed over and the handler stays attached, so a
            // later change can still count.
            if (user.IsLimitedAccount) return;
            // Set and saved before Trigger, so that HasTriggered is already true for whatever
            // Trigger reaches.
            _persistent.hasSignedIn = true;
            _persistent.SaveStructToPrefs(PrefsKey);
            Trigger();
            Active = false;
        }
        catch (Exception e)
        {
            Log.Log(e, nameof(UserIdentityChanged));
        }
    }
}
