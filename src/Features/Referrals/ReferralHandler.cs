using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>The panel with the player's link for friends and with the history of the points, both web pages.</summary>
public sealed partial class ReferralHandler : SingleInstance<ReferralHandler>
{
    const string kCREATE_REFERRAL_FUNC = "tovrasdk-createReferral", kLEDGER_TITLE = "Points History", kREFERRAL_TITLE = "Referral Details", VisibleHash = "Visible";

    static readonly ITovraCustomLogger Log = ULogPrefixer.Get<ReferralHandler>();

    static ReferralHandler() => App.OnReset(() => OnReferralTokenCreated = delegate { });

    /// <summary>Which page a button leads to.</summary>
    public enum UIState { Ledger, ReferralDetails }

    /// <summary>The back end has told the player's link: its token and its whole address.</summary>
    public static event Action<string, string> OnReferralTokenCreated = delegate { };

    /// <summary>The page about the points and where they came from.</summary>
    public static string LedgerUrl => EnvironmentHelper.IsProduction ? URLs.TOVRA_LEDGER : URLs.TOVRA_LEDGER_STAGING;

    /// <summary>Shows the pages.</summary>
    public required WebViewAdapter webView { get; init; }

    /// <summary>Slides the panel in and out; active while that is seen.</summary>
    public required Animator referralWebViewOverlay { get; init; }

    public required Button closeButton { get; init; }

    /// <summary>Comes and goes with <see cref="referralDetailsButton"/>.</summary>
    public required SceneObject expandingLine { get; init; }

    public required Button referralDetailsButton { get; init; }
    public required Button referralLedgerButton { get; init; }
    public required Label webviewHeaderText { get; init; }

    /// <summary>Whether the player can bring friends.</summary>
    public bool ReferralsEnabled
    {
        set => referralDetailsButton.Object.Active = expandingLine.Active = value;
    }

    /// <summary>The player wants the link for friends.</summary>
    public void OnReferralDetailsButtonClicked()
    {
        SetUIInteractable(false, UIState.ReferralDetails, isOpening: true);
        CreateReferralToken();
    }

    /// <summary>The player wants to know where the points came from.</summary>
    public void OpenLedger()
    {
        SetUIInteractable(false, UIState.Ledger, isOpening: true);
        OpenReferralLedger();
    }

    /// <summary>The player has seen enough.</summary>
    public async void OnCloseReferralWebviewButtonPressed()
    {
        try
        {
            SoundEffects.PlayClick();
            SetUIInteractable(false, UIState.ReferralDetails, isOpening: false);
            closeButton.Interactable = false;
            webView.StopLoading();
            await SlideReferralPanelOut();
        }
        catch (Exception e)
        {
            Log.Log(e, nameof(OnCloseReferralWebviewButtonPressed));
        }
        finally
        {
            closeButton.Alive()?.Interactable = true;
            SetUIInteractable(true, UIState.ReferralDetails, isOpening: false);
            CrashReportCustomKeys.Unset(CrashReportCustomKeys.Key.TovraWebViewState);
        }
    }

    /// <summary>Lets the button of a page be pressed or not; the panel's heading follows when that page opens.</summary>
    public void SetUIInteractable(bool interactable, UIState state, bool isOpening)
    {
        var (button, title) = state is UIState.Ledger ? (referralLedgerButton, kLEDGER_TITLE) : (referralDetailsButton, kREFERRAL_TITLE);
        if (isOpening) webviewHeaderText.Text = title;
        button.Interactable = interactable;
    }

    /// <summary>Lets the panel come, still without a page.</summary>
    public void SlideReferralPanelIn()
    {
        referralWebViewOverlay.Object.Active = true;
        webView.WebViewVisible = false;
        referralWebViewOverlay.Set(VisibleHash, true);
    }

    /// <summary>Ends when the panel is gone.</summary>
    public async Task SlideReferralPanelOut()
    {
        try
        {
            if (!referralWebViewOverlay.Object.Active) return;
            referralWebViewOverlay.Set(VisibleHash, false);
            await referralWebViewOverlay.WaitForAnimationAsync();
        }
        finally
        {
            referralWebViewOverlay.Alive()?.Object.Active = false;
        }
    }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        Auth.IdentityChanged += OnUserIdentityChanged;
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        Auth.IdentityChanged -= OnUserIdentityChanged;
        base.OnObjectDestroyed();
    }

    /// <inheritdoc/>
    protected override async void Enabled()
    {
        OnReferralTokenCreated += ShowReferral;
        webView.JsMessage += HandleIncomingJsMessage;
        ReferralsEnabled = false;
        await RemoteConfig.WaitForReadyAsync(Life).End();
        if (!IsDestroyed) ShowWhetherEnabled();
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        OnReferralTokenCreated -= ShowReferral;
        webView.JsMessage -= HandleIncomingJsMessage;
    }

    void ShowWhetherEnabled() => ReferralsEnabled = RemoteConfig.IsReady && RemoteConfig.ReferralsEnabled && !Auth.User.IsLimitedAccount;

    void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        ShowWhetherEnabled();
        if (!user.IsLimitedAccount) RedeemWaitingToken();
    }

    async void HandleIncomingJsMessage(string message)
    {
        try
        {
            if (ReferralEventProcessorConfig.Retrieve() is { } processor) await processor.HandleJsMessage(message, new(this));
        }
        catch (Exception e)
        {
            Log.Log(e, nameof(HandleIncomingJsMessage));
        }
    }

    /// <summary>What the answers to a page's messages need to know.</summary>
    public sealed class ReferralArgs(ReferralHandler handler) : EventArgs
    {
        /// <summary>The panel that shows the page.</summary>
        public ReferralHandler ReferralHandler { get; } = handler;
    }
}
