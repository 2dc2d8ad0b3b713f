/*
 * Plays signing in, linking, proving and unlinking with Google and Facebook through the game's own
 * buttons. ProviderRun.Answer presses a button, sends the form of the page that opens and returns
 * the last thing the screens were told. Where no page is expected, a test calls the provider
 * directly and waits on Told instead. Most results are read from Told, from the signed-in user and
 * from the last alert.
 */
namespace Features.Tests;

public sealed class ProviderTests
{
    [Fact]
    public void A_guest_signs_in_with_Google_adds_Facebook_and_takes_it_away()
    {
        using var run = new ProviderRun();
        Assert.Equal("in", run.Answer(() => run.Google.OnAuthButtonPressed("")));
        Assert.True(Auth.User.IsStandardAccount);
        Assert.Equal((ProviderRun.Email, "Google"), (CredentialHandler.LastEmailSignedIn, CredentialHandler.LastProviderNameSignedIn));
        Assert.Equal(ProviderRun.Email, run.Google.GetCurrEmail());

        // Facebook need not tell an address for that.
        Assert.Equal("Facebook linked", run.Answer(run.Facebook.OnLinkAccountButtonPressed, sharesAddress: false));
        // The Facebook account was created by the link above, so the page is now answered with
        // "sign-in" instead of the default "create".
        Assert.Equal("proved", run.Answer(run.Facebook.OnReauthenticateAccount, press: "sign-in"));
        // Answer can't be used here, as it waits for a page to open before it goes on.
        run.Facebook.OnUnlinkProviderButtonPressed();
        run.App.Until(() => run.Told[^1] == "Facebook unlinked");
    }

    [Fact]
    public void Who_is_signed_in_with_Google_does_it_again_without_being_asked()
    {
        using var run = new ProviderRun();
        run.Answer(() => run.Google.OnAuthButtonPressed(""));
        run.Google.OnLoginSilently();
        run.App.Until(() => run.Told[^1] == "Google cancelled"); // Whoever comes into the game is signed out there.
        run.Answer(run.Google.OnReauthenticateAccount, press: "sign-in");
        // Remembers how many pages were opened, to show below that the silent sign-in needs no
        // browser.
        var opened = run.App.OpenedAddresses.Count;
        run.Google.OnLoginSilently();
        // The first "proved" comes from the page, the second from the silent sign-in.
        run.App.Until(() => run.Told is [.., "proved", "proved"]);
        Assert.Equal(opened, run.App.OpenedAddresses.Count);

        run.Google.OnDisconnect();
        run.Google.OnLoginSilently();
        // Disconnecting ends what made the silent sign-in possible, so it is cancelled again.
        run.App.Until(() => run.Told[^1] == "Google cancelled");
    }

    [Fact]
    public void A_real_browser_leads_to_the_page_and_back_to_the_game()
    {
        Assert.SkipUnless(Chromium.IsInstalled, "There is no Chromium.");
        using var run = new ProviderRun();
        run.Google.OnAuthButtonPressed("");
        run.App.Until(() => run.App.OpenedAddresses.Count > 0);
        using var browser = new Chromium(run.App.OpenedAddresses[0]);
        // The page may still be loading, so the form is awaited before the script fills it in.
        run.App.Until(() => browser.Do("document.forms.length") == "1");
        browser.Do($"document.forms[0].email.value = '{ProviderRun.Email}', document.forms[0].password.value = 'long enough', document.querySelector('[value=create]').click()");
        run.App.Until(() => run.Told.Count > 0);
        Assert.Equal(["in"], run.Told);
        // The game can hear of the sign-in before the browser shows the closing page, hence a wait
        // of its own.
        run.App.Until(() => browser.Do("document.body.textContent").Contains("You're signed in"));
    }

    [Fact]
    public void Without_an_address_Facebook_opens_no_account()
    {
        using var run = new ProviderRun();
        List<float> scales = [];
        Assert.Equal("Facebook cancelled", run.Answer(() =>
        {
            run.Facebook.OnAuthButtonPressed("");
            // The scale is read inside the action, because Answer returns only when the sign-in is
            // over and time runs again.
            scales.Add(Time.Scale);
        }, sharesAddress: false));
        Assert.Equal("Email is Required", BareWindows.AlertTitle);
        Assert.Equal([0], scales); // Time stands still while the browser is in front,
        Assert.Equal(1, Time.Scale); // and no longer.
        Assert.True(Auth.User.IsLimitedAccount);
    }

    [Fact]
    public void Who_gives_up_hears_nothing_and_who_is_offline_does()
    {
        using var run = new ProviderRun();
        // Giving up on the page is the player's own choice, so the screens are told but no alert
        // appears.
        Assert.Equal("Google cancelled", run.Answer(() => run.Google.OnAuthButtonPressed(""), press: "cancel"));
        Assert.Null(BareWindows.AlertTitle);

        // Points the app at a local port where nothing is expected to listen, which makes the next
        // sign-in fail for want of a connection.
        HostedApp.Connect(new("http://127.0.0.1:9"), "");
        run.Facebook.OnAuthButtonPressed("");
        run.App.Until(() => run.Told.Count == 2);
        Assert.Equal("Connection Error", BareWindows.AlertTitle);
        Assert.Equal(["Google cancelled", "Facebook cancelled"], run.Told);
    }

    [Fact]
    public void A_refusal_signs_out_of_the_provider_too_so_that_another_account_can_be_chosen()
    {
        using var run = new ProviderRun();
        run.Answer(() => run.Google.OnAuthButtonPressed(""));
        run.App.End(Auth.User.SwitchToLimitedAccountAsync());
        // Ann's Google account now belongs to the first user and the game is signed in as another
        // one, so linking it has to be refused.
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("other@pelmora.test", "Secret-123"));
        // Earlier steps may have signed out of Google as well, so only the difference counts.
        var before = SignOuts();
        Assert.Equal("refused", run.Answer(run.Google.OnLinkAccountButtonPressed, press: "sign-in"));
        Assert.Equal("Account Already Linked!", BareWindows.AlertTitle);
        Assert.Equal(before + 1, SignOuts());

        int SignOuts() => run.App.Lines.Count(line => line.Text == "GoogleAuth: SignOut()");
    }
}
