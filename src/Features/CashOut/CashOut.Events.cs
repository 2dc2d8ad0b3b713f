namespace TovraSDK;

// What the screen and others hear.
public sealed partial class CashOut
{
    public delegate void CashoutSetupEvent(int minPoints, int currPoints);
    public delegate void CashoutAuthEvent(bool status, CashoutPlatform platform);
    public delegate void CashoutUnavailableEvent();

    static CashOut() => App.OnReset(() =>
    {
        (Instance, userCashoutConfig, OnMinimumPoints) = (null, null, delegate { });
        OnCashoutBefore = OnCashingOut = OnValidEmail = OnInvalidEmail = OnCashoutUnavailable = OnCashoutComplete = delegate { };
        OnCashOutProcessed = OnCashOutProcessing = OnBelowMinimumPoints = OnTooSoon = OnEmailTooSoon = OnNoAuth = OnNoCountry = OnDefault =
            OnEmailAlreadyUsed = OnEmailAccountClosed = OnPendingLightning = delegate { };
    });

    /// <summary>It is known what a cash-out takes, and what the player has.</summary>
    public static event CashoutSetupEvent OnMinimumPoints = delegate { };

    /// <summary>The player has chosen a platform; tells whether an earlier cash-out went there.</summary>
    public static event CashoutAuthEvent OnCashoutBefore = delegate { };

    /// <summary>The player has entered an address.</summary>
    public static event CashoutAuthEvent OnCashingOut = delegate { };

    /// <summary>The address is as good as the last one: only the last question is left.</summary>
    public static event CashoutAuthEvent OnValidEmail = delegate { };

    /// <summary>The back end doesn't take the address.</summary>
    public static event CashoutAuthEvent OnInvalidEmail = delegate { };

    /// <summary>No cash-out is possible (true), or one is again (false).</summary>
    public static event CashoutAuthEvent OnCashoutUnavailable = delegate { };

    /// <summary>A cash-out has been made and is on its way.</summary>
    public static event CashoutAuthEvent OnCashoutComplete = delegate { };

    /// <summary>The last cash-out has arrived, which the player hasn't seen yet.</summary>
    public static event CashoutUnavailableEvent OnCashOutProcessed = delegate { };

    /// <summary>The last cash-out is still on its way.</summary>
    public static event CashoutUnavailableEvent OnCashOutProcessing = delegate { };

    public static event CashoutUnavailableEvent OnBelowMinimumPoints = delegate { };
    public static event CashoutUnavailableEvent OnTooSoon = delegate { };
    public static event CashoutUnavailableEvent OnEmailTooSoon = delegate { };
    public static event CashoutUnavailableEvent OnNoAuth = delegate { };

    /// <summary>The back end has to know where the player lives.</summary>
    public static event CashoutUnavailableEvent OnNoCountry = delegate { };

    /// <summary>Something else is in the way.</summary>
    public static event CashoutUnavailableEvent OnDefault = delegate { };

    public static event CashoutUnavailableEvent OnEmailAlreadyUsed = delegate { };
    public static event CashoutUnavailableEvent OnEmailAccountClosed = delegate { };

    /// <summary>The last cash-out waits for the player's Lightning wallet.</summary>
    public static event CashoutUnavailableEvent OnPendingLightning = delegate { };
}
