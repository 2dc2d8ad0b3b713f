/*
 * Opens the panel's two web pages, the player's referral link and the points history. For the
 * link, CreateReferralToken asks the back end and raises OnReferralTokenCreated; ShowReferral,
 * subscribed while the panel is enabled, passes the address to OpenReferralInfo.
 * OpenReferralLedger already knows its address and needs no such round trip. Both ways end in
 * OpenWebView, and the page's button stays disabled until that has returned.
 */
using TovraSDK.Constants;

namespace TovraSDK;

// The pages that the panel shows.
public sealed partial class ReferralHandler
{
    static readonly TimeSpan Lead = TimeSpan.FromMilliseconds(50);

    /// <summary>Asks for the player's link; <see cref="OnReferralTokenCreated"/> tells it.</summary>
    public async void CreateReferralToken()
    {
        try
        {
            // Thrown inside the try, so a limited account ends in the catch below before the panel
            // slides in or the back end is called.
            if (Auth.User.IsLimitedAccount) throw new InvalidOperationException("a limited account can't refer anybody");
            webView.WebViewVisible = false;
            SlideReferralPanelIn();
            var reply = (await CloudFunctions.CallHttpsFunctionAsync(kCREATE_REFERRAL_FUNC)).Values;
            OnReferralTokenCreated((string)reply["token"]!, (string)reply["url"]!);
        }
        catch (Exception e)
        {
            if (!e.IsExit()) Log.LogError($"CreateReferralToken: {e.Message}");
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
            // The panel may have been destroyed during the await, and its button must not be
            // touched then.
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
            // Gives the panel 50 ms to start sliding before the page loads. Life can cancel the
            // wait, which ends in the empty catch below.
            await Task.Delay(Lead, App.Clock, Life);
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
            // The blank page replaces the last one first, and the view stays hidden through both
            // loads, so the old page doesn't show up under the new heading.
            await webView.LoadUrlAsync("about:blank");
            await webView.LoadUrlAsync(address, parameters);
            // The object may have become inactive during the loads; the view then stays hidden.
            if (webView.Object.ActiveInScene) webView.WebViewVisible = true;
        }
        catch (OperationCanceledException)
        {
            Log.Log("OpenWebView was cancelled");
        }
        catch (Exception e)
        {
            // The exception stops here, so an awaiting caller carries on as it does after a loaded
            // page. The panel slides out once the player presses Okay.
            Log.Log(e, nameof(OpenWebView));
            Alert.SomethingWentWrong("Error", "Something went wrong! Please try again later.", "Okay", () => SlideReferralPanelOut().FireAndForget()).Show();
            webView.WebViewVisible = false;
        }
    }

    /// <summary>The back end has told the player's link, so its page can come.</summary>
    void ShowReferral(string token, string url)
    {
        // Only the address is used; the token is not needed to show the page.
        SetUIInteractable(true, UIState.ReferralDetails, isOpening: true);
        OpenReferralInfo(url);
    }
}
