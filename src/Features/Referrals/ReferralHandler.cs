using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>The panel with the player's link for friends and with the history of the points, both web pages.</summary>
public sealed class ReferralHandler : SingleInstance<ReferralHandler>
{
    const string kCREATE_REFERRAL_FUNC = "tovrasdk-createReferral", kLEDGER_TITLE = "Points History", kREFERRAL_TITLE = "Referral Details", VisibleHash = "Visible", TokenKey = "referral_token";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ReferralHandler>();
    static readonly TimeSpan lead = TimeSpan.FromMilliseconds(50);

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

    /// <summary>Redeems what the link of another player carries, and ends when the player has read what became of it.</summary>
    public static async Task AutoReferUser(string token)
    {
        if (string.IsNullOrEmpty(token))
        {
            log.Log("No referral token found.");
            return;
        }
        var overlay = BlockingOverlay.CreateBlockingOverlay(persistent: true);
        try
        {
            var reply = await PromoRedemptionManager.ResolveAsync(token);
            Preferences.Delete(TokenKey);
            Preferences.Save();
            if (reply.Success)
            {
                var link = reply.Result.Action;
                UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
                log.LogLong($"Code ({token}) submission succeeded, redirecting to: {link?.WithMaskedCode}");
                await Tell("Success", PromoRedemptionManager.Thank(reply.Result));
                PromoRedemptionManager.OpenAction(log, link);
            }
            else
            {
                await Tell("Error", PromoRedemptionManager.WhyLinkRefused(reply.ResponseCode));
                log.LogLong($"Promo code submission failed: {reply.ResponseCode}");
            }
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            log.LogError($"Error: {e.Message}");
            await Tell("Error", PromoRedemptionManager.Failure);
        }
        finally
        {
            overlay.Alive()?.Destroy();
        }

        static Task Tell(string title, string message)
        {
            var read = MainThread.Completion<bool>();
            PromoRedemptionManager.Show(title, message, () => read.TrySetResult(true));
            return read.Task;
        }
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
            log.Log(e, nameof(OnCloseReferralWebviewButtonPressed));
        }
        finally
        {
            closeButton.Alive()?.Interactable = true;
            SetUIInteractable(true, UIState.ReferralDetails, isOpening: false);
            CrashReportCustomKeys.Unset(CrashReportCustomKeys.Key.TovraWebViewState);
        }
    }

    /// <summary>Asks for the player's link; <see cref="OnReferralTokenCreated"/> tells it.</summary>
    public async void CreateReferralToken()
    {
        try
        {
            if (Auth.User.IsLimitedAccount) throw new InvalidOperationException("a limited account can't refer anybody");
            webView.WebViewVisible = false;
            SlideReferralPanelIn();
            var reply = (await CloudFunctions.CallHttpsFunctionAsync(kCREATE_REFERRAL_FUNC)).Values;
            OnReferralTokenCreated((string)reply["token"]!, (string)reply["url"]!);
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            log.LogError($"CreateReferralToken: {e.Message}");
            if (IsDestroyed) return;
            SetUIInteractable(true, UIState.ReferralDetails, isOpening: false);
            if (referralWebViewOverlay.Object.Active) TellFailure();
        }
    }

    /// <summary>Shows the page that tells about a link.</summary>
    public async void OpenReferralInfo(string url)
    {
        SoundEffects.PlayClick();
        SetUIInteractable(false, UIState.ReferralDetails, isOpening: true);
        try
        {
            webView.WebViewVisible = false;
            CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.TovraWebViewState, "view_referral_info");
            await OpenWebView(URLs.TOVRA_REFERRAL, new Dictionary<string, string> { ["referralUrl"] = url });
        }
        finally
        {
            if (!IsDestroyed) SetUIInteractable(true, UIState.ReferralDetails, isOpening: true);
        }
    }

    /// <summary>Shows where the points came from.</summary>
    public async void OpenReferralLedger()
    {
        SoundEffects.PlayClick();
        SetUIInteractable(false, UIState.Ledger, isOpening: true);
        try
        {
            webView.WebViewVisible = false;
            SlideReferralPanelIn();
            await Task.Delay(lead, App.Clock, Life);
            CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.TovraWebViewState, "view_ledger");
            await OpenWebView(LedgerUrl);
            if (referralWebViewOverlay.Alive() is { } panel) await panel.WaitForAnimationAsync();
        }
        catch (OperationCanceledException) { }
        finally
        {
            if (!IsDestroyed) SetUIInteractable(true, UIState.Ledger, isOpening: true);
        }
    }

    /// <summary>Shows a page in place of the last one.</summary>
    public async Task OpenWebView(string address, IReadOnlyDictionary<string, string>? parameters = null)
    {
        try
        {
            webView.BackgroundColor = Color.Clear;
            webView.WebViewVisible = false;
            await webView.LoadUrlAsync("about:blank");
            await webView.LoadUrlAsync(address, parameters);
            if (webView.Object.ActiveInScene) webView.WebViewVisible = true;
        }
        catch (OperationCanceledException)
        {
            log.Log("OpenWebView was cancelled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OpenWebView));
            TellFailure();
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

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        Auth.IdentityChanged += OnUserIdentityChanged;
    }

    protected override void OnObjectDestroyed()
    {
        Auth.IdentityChanged -= OnUserIdentityChanged;
        base.OnObjectDestroyed();
    }

    protected override async void Enabled()
    {
        OnReferralTokenCreated += ShowReferral;
        webView.JsMessage += HandleIncomingJsMessage;
        webView.GivenUp += OnCloseReferralWebviewButtonPressed;
        ReferralsEnabled = false;
        await RemoteConfig.WaitForReadyAsync(Life).End();
        if (!IsDestroyed) ShowWhetherEnabled();
    }

    protected override void Disabled()
    {
        OnReferralTokenCreated -= ShowReferral;
        webView.JsMessage -= HandleIncomingJsMessage;
        webView.GivenUp -= OnCloseReferralWebviewButtonPressed;
    }

    /// <summary>A token that waited for a sign-in is redeemed now.</summary>
    static void RedeemWaitingToken()
    {
        var token = Preferences.GetText(TokenKey);
        if (token == "") return;
        log.LogLong($"found saved referral token '{token}'");
        AutoReferUser(token).FireAndForget();
    }

    /// <summary>The panel has nothing to show, and goes when the player has read that.</summary>
    void TellFailure()
    {
        Alert.SomethingWentWrong("Error", "Something went wrong! Please try again later.", "Okay", () => SlideReferralPanelOut().FireAndForget()).Show();
        webView.WebViewVisible = false;
    }

    void ShowWhetherEnabled() => ReferralsEnabled = RemoteConfig.IsReady && RemoteConfig.ReferralsEnabled && !Auth.User.IsLimitedAccount;

    void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        ShowWhetherEnabled();
        if (!user.IsLimitedAccount) RedeemWaitingToken();
    }

    /// <summary>The back end has told the player's link, so its page can come.</summary>
    void ShowReferral(string token, string url)
    {
        SetUIInteractable(true, UIState.ReferralDetails, isOpening: true);
        OpenReferralInfo(url);
    }

    async void HandleIncomingJsMessage(string message)
    {
        try
        {
            if (ReferralEventProcessorConfig.Retrieve() is { } processor) await processor.HandleJsMessage(message, new(this));
        }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleIncomingJsMessage));
        }
    }

    /// <summary>What the answers to a page's messages need to know.</summary>
    public sealed class ReferralArgs(ReferralHandler handler) : EventArgs
    {
        /// <summary>The panel that shows the page.</summary>
        public ReferralHandler ReferralHandler { get; } = handler;
    }
}
