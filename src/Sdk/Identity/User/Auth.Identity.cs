namespace TovraSDK;

// Who plays, and how everybody hears of a change.
public static partial class Auth
{
    static UserSnapshot? _lastIdentitySnapshot;

    /// <summary>Hears of the current user.</summary>
    public delegate void UserIdentityEvent(IProxyUser user);

    /// <summary>Raised when somebody else plays from now on, once when it is settled, and at the end of every sign-in. A listener that fails keeps it from those after it.</summary>
    public static event UserIdentityEvent IdentityChanged = delegate { };

    /// <summary>
    /// Raised as <see cref="IdentityChanged"/> is; whoever joins once the back end is ready is also told at once who plays.
    /// </summary>
    public static event UserIdentityEvent IdentityChangedImmediate
    {
        add
        {
            IdentityChanged += value;
            if (App.Running && CloudManager.IsCreated && CloudManager.IsReady()) value(User);
        }
        remove => IdentityChanged -= value;
    }

    /// <summary>Whether a change is announced.</summary>
    public enum IdentityChangedEmitCondition { Suppress, IfChanged, ForceEmit }

    /// <summary>A token that ends when somebody else plays. Dispose the answer when the work has ended.</summary>
    public static IDisposable CreateIdentityChangedCancellationToken(out CancellationToken token)
    {
        var source = new CancellationTokenSource();
        var released = false;
        token = source.Token;
        IdentityChanged += Cancel;
        return new DisposeAction(() =>
        {
            IdentityChanged -= Cancel;
            released = true;
            source.Dispose();
        });

        void Cancel(IProxyUser user)
        {
            // Another listener of the same announcement may have disposed it just now.
            if (released || source.IsCancellationRequested) return;
            Log.Warning("user identity changed; cancelling token");
            source.Cancel();
        }
    }

    public sealed partial class ProxyUser
    {
        /// <summary>Finds out who plays now, remembers it and, as wanted, announces it.</summary>
        public async Task UpdateCurrentUserAsync(IdentityChangedEmitCondition condition)
        {
            var same = IsSame(_lastIdentitySnapshot);
            if (same && condition == IdentityChangedEmitCondition.IfChanged)
            {
                if (HostedAuth.CurrentUser is null) _uid = ""; // The next guest may be another one.
                return;
            }
            await UpdateUid(same);
            _lastIdentitySnapshot = Snapshot();
            if (condition == IdentityChangedEmitCondition.Suppress)
            {
                log.Log("identity changed event is suppressed");
                return;
            }
            log.Log($"setting user id for logging to '{_uid.MaskedIfGuest}'");
            Analytics.UserId = CrashReports.UserId = _uid;
            KeepLuidInStep();
            log.Log("invoking IdentityChanged");
            try { IdentityChanged(User); }
            catch (Exception e)
            {
                if (!e.IsExit()) log.LogError($"unhandled exception in an identity handler: {e}");
            }
        }

        async Task UpdateUid(bool same)
        {
            if (HostedAuth.CurrentUser is not { } user)
            {
                _uid = "";
                log.Log($"user identity is now {(EnvironmentHelper.IsLimitedAccountEnabled ? "limited account (signed out)" : "signed out")}");
                return;
            }
            if (same && _uid != "") return;
            _uid = user.HasValidUid() ? user.Uid : await Recover(user);
            log.Log($"user identity is now {_uid.MaskedIfGuest}");
        }

        static async Task<string> Recover(HostedUser user)
        {
            log.LogWarning($"user might have invalid uid {user.Uid.MaskedIfGuest}; recovering it from jwt");
            var found = await user.UserIdFromJwtAsync() ?? user.Uid;
            log.LogWarning(found == user.Uid ? "jwt uid matches reported uid" : $"recovered uid {found.MaskedIfGuest} from jwt; ignoring: {user.Uid.MaskedIfGuest}");
            return found;
        }

        // The sister apps share the guest; beside a standard account there is none, unless its points still have to move.
        void KeepLuidInStep()
        {
            if (_uid == "") return;
            var luid = UserTrackingManager.Luid;
            if (IsLimitedAccount && luid != _uid)
            {
                log.LogWarning($"luid mismatch; luid '{luid.Masked}' does not match uid '{_uid.Masked}'");
                UserTrackingManager.SetLuid(_uid, replicate: true);
            }
            else if (IsStandardAccount && luid != "" && _guestToLink == "")
            {
                log.LogWarning($"in a standard account but luid is not empty ('{luid.Masked}'); clearing");
                UserTrackingManager.SetLuid("", replicate: true);
            }
        }
    }
}
