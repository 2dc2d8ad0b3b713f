namespace Pelmora.Tests;

public class AccountTests
{
    const string NewEmail = "ann@example.org", Change = "functions/tovrasdk-changeTovraEmail", ConfirmEnd = "functions/handleDeleteVerification";

    [Fact]
    public void By_keyboard_alone_the_address_changes_with_two_codes()
    {
        using var run = new AccountRun();
        run.AskForAddress(NewEmail);
        run.Answer("Verify Current Email", "Okay");
        run.Paste(run.CodeFor(AccountRun.Email));
        run.Answer("Verify New Email", "Okay");
        run.Paste(run.CodeFor(NewEmail));
        run.Answer("Email Setup Complete", "Okay!");
        run.App.Run(1);

        Assert.Null(AccountRun.AlertTitle);
        Assert.True(UIController.Instance!.IsViewingDashboard());
        Assert.Equal((NewEmail, NewEmail), (Auth.User.Email, CredentialHandler.LastEmailSignedIn));
        Assert.All(run.AskForAddress(AccountRun.Email).emailLabels, label => Assert.Equal(NewEmail, label.Text)); // And back again.
    }

    [Fact]
    public void By_keyboard_alone_the_account_is_deleted_and_the_player_goes_on_as_a_guest()
    {
        using var run = new AccountRun();
        var account = run.AskForEnd();
        run.Answer("Verify Tovra Email!", "Okay!");
        run.Paste(run.CodeFor(AccountRun.Email));
        run.App.Until(() => Page(account) == "Deleted", 1 / 60.0);
        run.App.Run(0.5);
        run.Choose("Continue");
        run.App.Until(() => Auth.User.IsLimitedAccount && UIController.Instance!.IsViewingDashboard(), 1 / 60.0);
        run.Open();
        Assert.Equal(("Guest", "Overview"), (account.emailLabels[0].Text, Page(account)));
    }

    [Theory]
    [InlineData(false, "Delete-my-data")]
    [InlineData(false, "delete-my-account")]
    [InlineData(false, "Delete-my-account ")]
    [InlineData(true, "Delete-my-account")]
    public void Only_the_right_phrase_leads_on(bool isGuest, string phrase)
    {
        using var run = new AccountRun(isGuest);
        var account = run.Open();
        run.Choose("Account details");
        run.Choose("Delete account");
        run.Choose("Continue");
        run.App.Type(phrase);
        run.App.Tap(Key.Enter);
        run.App.Run(0.5);
        Assert.Equal("Phrase", Page(account));
        Assert.Contains(account.Object.GetAllInChildren<Label>(), label => label.Text.Contains("capital letters count"));
        run.App.Tap(Key.Escape);
        run.App.Run(0.5);
        Assert.Equal("Details", Page(account));
    }

    [Fact]
    public void A_guest_is_deleted_without_a_code_and_can_only_quit()
    {
        using var run = new AccountRun(isGuest: true);
        run.AskForEnd(AccountDeletionHandler.kUI_DELETE_CHALLENGE_LIMITED);
        run.App.Until(() => AccountRun.AlertTitle == "Account Deleted", 1 / 60.0);
        Assert.Equal("", UserTrackingManager.Luid);
    }

    [Fact]
    public void While_the_guest_can_not_sign_in_the_player_is_asked_about_just_that_and_plays_on_once_that_works()
    {
        using var run = new AccountRun();
        run.Between.Answers["functions/tovrasdk-signInToLimitedAccount"] = (500, "");
        run.App.End(Auth.User.SignOutAsync());
        run.App.Until(() => AccountRun.AlertTitle is not null, 0.1);
        Assert.Equal("Connection Error", AccountRun.AlertTitle);
        run.Between.Answers.Clear();
        run.App.Until(() => UserDataManager.Instance.UserRewardConfig is not null, 0.1);
        run.App.Run(1);
        Assert.Null(AccountRun.AlertTitle);
    }

    [Fact]
    public void Without_an_answer_every_step_of_a_change_ends_in_a_sentence_and_can_be_taken_again()
    {
        using var run = new AccountRun();
        run.Between.Answers[Change] = (200, FakeBackEnd.Silence);
        run.AskForAddress(NewEmail);
        run.Answer("Oops!", "Okay");
        run.Between.Answers.Clear();
        run.App.Tap(Key.Enter);
        run.Answer("Confirm your Email", "Confirm");
        run.Answer("Verify Current Email", "Okay");

        run.Between.Answers[Change] = (200, FakeBackEnd.Break);
        run.Paste(run.CodeFor(AccountRun.Email));
        run.Answer("Invalid Code", "Try Again");
        run.Between.Answers.Clear();
        run.Paste(run.CodeFor(AccountRun.Email));
        run.Answer("Verify New Email", "Okay");

        run.Between.Functions = name => name.EndsWith("Email") ? new() { ["action"] = "unavailable" } : null;
        run.Paste(run.CodeFor(NewEmail));
        run.Answer("Oops!", "Okay");
        run.App.Run(0.5);
        Assert.Equal((VisibilityState.NotVisible, VisibilityState.Visible), (UIController.Instance!.Verification!.State, UIController.Instance.Account!.State));
        run.App.Tap(Key.Enter);
        run.Answer("Confirm your Email", "Cancel");
    }

    [Fact]
    public void Without_an_answer_after_the_last_code_the_player_stays_with_the_new_address()
    {
        using var run = new AccountRun();
        run.AskForAddress(NewEmail);
        run.Answer("Verify Current Email", "Okay");
        run.Paste(run.CodeFor(AccountRun.Email));
        run.Answer("Verify New Email", "Okay");
        run.Between.Answers["accounts/custom"] = (200, FakeBackEnd.Silence);
        run.Paste(run.CodeFor(NewEmail));
        run.Answer("Oops!", "Okay");
        run.App.Until(() => Auth.User.Email == NewEmail, 1 / 60.0);
        Assert.Equal(NewEmail, CredentialHandler.LastEmailSignedIn);

        run.Between.Answers.Clear();
        run.App.Tap(Key.Enter);
        Assert.Equal("That is your email address already.", AccountSettings.Instance!.changeEmailErrorText.Text);
    }

    [Theory]
    [InlineData("ANN@example.com", "That is your email address already.")]
    [InlineData("ann@examp", "Invalid Email")]
    public void Some_new_addresses_are_refused_at_once(string email, string error)
    {
        using var run = new AccountRun();
        var account = run.Open();
        run.Choose("Account details");
        run.Choose("Change e-mail");
        run.App.Type(email);
        run.App.Tap(Key.Enter);
        Assert.Equal(error, account.changeEmailErrorText.Text);
        run.App.Run(0.5);
        Assert.Null(AccountRun.AlertTitle);
    }

    [Fact]
    public void While_a_code_is_checked_there_is_no_way_back()
    {
        using var run = new AccountRun();
        var account = run.AskForEnd();
        run.Answer("Verify Tovra Email!", "Okay!");
        run.Between.Answers[ConfirmEnd] = (200, FakeBackEnd.Silence);
        run.Paste(run.CodeFor(AccountRun.Email));
        run.App.Run(0.5);
        VerificationHandler.Instance!.OnBackButtonPressed();
        run.App.Run(0.5);
        Assert.Equal(VisibilityState.Visible, UIController.Instance!.Verification!.State);
        run.Answer("Invalid Code", "Try Again");

        run.App.Tap(Key.Escape);
        run.App.Run(1);
        Assert.Equal((VisibilityState.NotVisible, "Details"), (UIController.Instance.Verification.State, Page(account)));
    }

    [Fact]
    public void When_the_answer_to_the_last_code_is_lost_the_player_is_a_guest_on_the_dashboard_all_the_same()
    {
        using var run = new AccountRun();
        run.AskForEnd();
        run.Answer("Verify Tovra Email!", "Okay!");
        run.Between.Answers[ConfirmEnd] = (200, FakeBackEnd.Lost);
        run.Paste(run.CodeFor(AccountRun.Email));
        run.App.Until(() => Auth.User.IsLimitedAccount && UIController.Instance!.IsViewingDashboard(), 1 / 60.0);
        run.App.Run(1);
        Assert.Null(AccountRun.AlertTitle);
        Assert.Equal("Guest", run.Open().emailLabels[0].Text);
    }

    [Fact]
    public void A_refused_end_leads_back_to_the_details()
    {
        using var run = new AccountRun();
        run.Between.Answers["functions/deleteAccount"] = (200, FakeBackEnd.Break);
        var account = run.AskForEnd();
        run.Answer("Error Code: 17", "Okay");
        Assert.Equal("Details", Page(account));
    }

    [Fact]
    public void Who_asks_for_too_many_codes_reads_so_and_is_back_at_the_details()
    {
        using var run = new AccountRun();
        for (var code = 0; code < 5; code++) run.App.End(CloudFunctions.CallHttpsFunctionAsync("deleteAccount"));
        var account = run.AskForEnd();
        run.Answer("Hold on!", "Okay");
        Assert.Equal("Details", Page(account));
    }

    [Fact]
    public void The_player_signs_out_to_the_guest_of_this_device()
    {
        using var run = new AccountRun();
        run.Open();
        run.Choose("Log out");
        run.App.Until(() => Auth.User.IsLimitedAccount && UIController.Instance!.IsViewingDashboard(), 1 / 60.0);
        Assert.Null(AccountRun.AlertTitle);
    }

    static string Page(AccountSettings account) => account.accountViewAnimator.StateName();
}
