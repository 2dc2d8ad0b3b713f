namespace TovraSDK;

/// <summary>Whether the player may be followed: from the moment the terms are agreed.</summary>
public sealed class PrivacyManager : Singleton<PrivacyManager, DefaultFactory<PrivacyManager>>
{
    static readonly List<Action?> TrackingStatusObservers = [];
    static bool _isTrackingAllowed;

    static PrivacyManager() => App.OnReset(() =>
    {
        TrackingStatusObservers.Clear();
        _isTrackingAllowed = false;
    });

    /// <summary>The system's own permission, in its numbers.</summary>
    public enum ATTAuthStatusCode { StatusNotDetermined, StatusRestricted, StatusDenied, StatusAuthorized }

    /// <summary>Runs its listeners once: at once when the player may be followed already, else as soon as that is so.</summary>
    public static event Action WhenTrackingAllowed
    {
        add
        {
            if (IsTrackingAllowed) value();
            else TrackingStatusObservers.Add(value);
        }
        remove => TrackingStatusObservers.Remove(value);
    }

    /// <summary>Whether the player may be followed now.</summary>
    public static bool IsTrackingAllowed
    {
        get
        {
            EnsureCreated();
            return _isTrackingAllowed;
        }
    }

    /// <summary>What the system's own permission would say.</summary>
    public static ATTAuthStatusCode AppTrackingTransparencyAuthStatus =>
        TermsAgreement.Instance.AreTermsAgreed ? ATTAuthStatusCode.StatusAuthorized : ATTAuthStatusCode.StatusNotDetermined;

    /// <summary>Whether the system lets apps follow the player; this one doesn't forbid it.</summary>
    public static bool HasAttConsent => true;

    /// <summary>Whether the player can still be asked for the permission.</summary>
    public static bool CanAskTrackingPermission => true;

    /// <summary>Whether an app for telephones runs on a computer of their maker.</summary>
    public static bool IsRunningOnMac => false;

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        _isTrackingAllowed = false;
        TermsAgreement.Instance.AgreedImmediate += () =>
        {
            _isTrackingAllowed = true;
            DispatchTrackingAllowedEvent();
        };
    }

    static void DispatchTrackingAllowedEvent()
    {
        var waiting = TrackingStatusObservers.ToArray();
        TrackingStatusObservers.Clear();
        foreach (var observer in waiting) observer?.Invoke();
    }
}
