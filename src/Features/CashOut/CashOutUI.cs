using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Shows how the cash-out stands: the switches of its <see cref="UIAnimator"/> choose the page. What happens is told by
/// <see cref="CashOut"/> and those who help it.
/// </summary>
public sealed partial class CashOutUI : Component
{
    const float SecondsToSettle = 1, SecondsAfterCode = 2;

    bool CashingOut, _identityChangesCancelCashout = true;
    float MinPoints, CurrPoints;

    static CashOutUI() => App.OnReset(() => OnConfirmCashout = OnOwnAccount = OnNewAccount = OnResetAuth = OnVerified = delegate { });

    public delegate void CashoutUIEvent();

    /// <summary>The player has answered the last question.</summary>
    public static event CashoutUIEvent OnConfirmCashout = delegate { };

    /// <summary>The player has an account at the platform.</summary>
    public static event CashoutUIEvent OnOwnAccount = delegate { };

    /// <summary>The player has no account there yet.</summary>
    public static event CashoutUIEvent OnNewAccount = delegate { };

    /// <summary>The pages begin anew.</summary>
    public static event CashoutUIEvent OnResetAuth = delegate { };

    /// <summary>The player is back from the code that confirmed the cash-out.</summary>
    public static event CashoutUIEvent OnVerified = delegate { };

    static UIController Views => UIController.Instance!;

    static bool IsSurveyWanted => bool.TryParse(RemoteConfig.GetConfig(Configs.OPINION_SURVEY_ENABLED), out var wanted) && wanted;

    /// <summary>Lets the first page come a moment after the view, so that the player sees where they are.</summary>
    public void ScreenActive() => Run(WaitAndShow());

    /// <inheritdoc cref="ScreenActive"/>
    public IEnumerator<Wait> WaitAndShow()
    {
        yield return Wait.Seconds(SecondsToSettle);
        UIAnimator.Fire("ScreenActive");
    }

    /// <summary>Puts the pages back to their start.</summary>
    public void ResetAnimator(bool active)
    {
        UIAnimator.Object.Active = !active;
        UIAnimator.Object.Active = active;
        OnResetAuth();
    }

    /// <inheritdoc cref="CashOut.ToggleLoading"/>
    public void ToggleLoading(bool active) => Loading.Active = active;

    /// <summary>Leaves for the dashboard.</summary>
    public void ToDashboardScene()
    {
        Focus.Clear();
        Views.ChangeHideAnimation(UIController.View.CashOut, UIController.HideAnimation.ToBottom);
        SoundEffects.PlayClick();
        GameEventMessage.Send("dashboard");
    }

    /// <summary>The player is done with a cash-out: asks what they think, or leaves.</summary>
    public void OnCashoutConfirmedButton()
    {
        var asks = CashingOut && IsSurveyWanted;
        CashingOut = false;
        if (asks) OpinionSurveyContainer.Object.Active = true;
        else ToDashboardScene();
    }

    /// <summary>Lets somebody sign in without being led away; the command ends that.</summary>
    public ICommand TemporarilyIgnoreIdentityChanges()
    {
        _identityChangesCancelCashout = false;
        return new Command(() => _identityChangesCancelCashout = true);
    }

    /// <summary>Nobody cashes out for somebody else.</summary>
    public void OnIdentityChanged(Auth.IProxyUser user)
    {
        if (!_identityChangesCancelCashout) return;
        var isBehindCode = Views.CashOut!.State is VisibilityState.Hiding or VisibilityState.NotVisible;
        if (isBehindCode) VerificationHandler.Instance?.LeaveToOtherPlayer();
        ToDashboardScene();
        if (isBehindCode) VerifyBackButtonPressed();
    }

    /// <inheritdoc/>
    protected override void Created() => InputField.Changed.Add(OnFieldValueChanged);

    /// <inheritdoc/>
    protected override void Enabled()
    {
        (CashingOut, _identityChangesCancelCashout) = (false, true);
        SetBackButton(toDashboard: true);
        Listen();
        OpinionSurveyContainer.Object.Active = false;
        Auth.IdentityChanged += OnIdentityChanged;
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        Auth.IdentityChanged -= OnIdentityChanged;
        StopListening();
        ProcessingAnimator.Active = false;
        InputField.Text = ""; // The next visit may be somebody else's.
    }
}
