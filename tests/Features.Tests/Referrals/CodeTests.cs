using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

/// <summary>Codes that bring something: typed, or carried by a link.</summary>
public sealed class CodeTests : IDisposable
{
    const string Secret = "S3CR3T", OnlyHere = "\nA friend's invitation only works on the friend's own computer.";

    readonly Dictionary<string, Reply> answers = [];
    readonly CloudRun run;

    public CodeTests()
    {
        run = new CloudRun(instead: answers.GetValueOrDefault).Ready();
        Referring.Register();
    }

    int Points => run.Call("tovrasdk-userRewardConfig").Int("tovraPoints");

    public void Dispose() => run.Dispose();

    [Fact]
    public void AFriendsLinkPaysBothOnceAndNobodyForTheirOwn()
    {
        SignUp("ann@example.com");
        var link = (string)run.Call("tovrasdk-createReferral")["url"]!;
        Assert.Equal("Error: You cannot refer yourself.", Open(link));

        SignUp("bob@example.com");
        answers["tovrasdk-resolveBuid"] = [];
        Assert.Equal("Error: An error occurred while trying to redeem code.", Open(link));
        answers.Clear();
        Assert.Equal("Success: Your code was redeemed successfully.\nIt brought you 200 points!", Open(link));
        Assert.Equal(200, Points);
        Assert.Equal("Error: You have already been referred.", Open(link));
        Assert.Equal("Error: This referral code was not found." + OnlyHere, Open("comtovrapelmora://x?tovra_action=redeemReferralCode&tovra_code=NOBODY"));
        Assert.Equal(200, Points);

        run.App.End(Auth.User.SignOutAsync(), frame: 0.02);
        run.App.End(Auth.User.SignInWithEmailAndPasswordAsync("ann@example.com", "secret"), frame: 0.02);
        Assert.Equal(200, Points);
    }

    [Fact]
    public void ATypedCodeWorksOnceAndTheRestIsRefusedInWords()
    {
        var promo = Referring.Promo();
        run.App.Step();
        Assert.False(promo.submitButton.Interactable);
        run.LoseAnswer("tovrasdk-resolveBuid");
        Assert.Equal("Success: Your code was redeemed successfully.\nIt brought you 150 points!", Type("slice"));
        Assert.Equal(150, UserDataManager.Instance.UserRewardConfig!.TovraPoints);
        Assert.Equal("", promo.promoCodeInputField.Text);
        Assert.Equal("Error: This code has already been redeemed.", Type("slice"));
        Assert.Equal("slice", promo.promoCodeInputField.Text);

        foreach (var (code, message) in new[]
        {
            ("SELF_REFER", "Error: You cannot refer yourself."), ("unknown", "Error: Your redemption code was not redeemed successfully."),
            ("BUID_NOT_FOUND", "Error: Your redemption code was not redeemed successfully." + OnlyHere), ("DEADLINE_EXCEEDED", "Error: This code has expired."),
            ("COMMUNITY_VERIFICATION_SUCCESS", "Success: Your verification code was redeemed successfully."), ("nonsense", "Error: An error occurred while trying to redeem code."),
        })
        {
            answers["tovrasdk-resolveBuid"] = new() { ["code"] = code, ["action"] = "https://x.example/next?tovra_code=" + Secret };
            Assert.Equal(message, Type("any"));
        }
        Assert.Equal(["https://x.example/next?tovra_code=" + Secret], run.App.OpenedAddresses);
        AssertNoSecretInTheLog();

        string Type(string code)
        {
            promo.promoCodeInputField.Text = code;
            promo.SubmitPromoCode("");
            Assert.True(promo.loadingScreen.Active);
            var read = ReadAlert();
            Assert.False(promo.loadingScreen.Active);
            return read;
        }
    }

    [Fact]
    public void AVerificationCodeWaitsForAnAccountAndIsUsedOnce()
    {
        answers["tovrasdk-resolveBuid"] = new() { ["code"] = "COMMUNITY_VERIFICATION_SUCCESS" };
        Assert.True(run.App.End(DeepLinkManager.Instance.ProcessExternalDeepLinkAsync("app://any?tovra_action=verifyCommunityCode&tovra_code=" + Secret))); // It holds up no other link.

        run.Restart().Ready(); // The code survives; the dashboard offers it.
        Referring.Register();
        CommunityVerificationLinkHandler.SubmitStoredCode();
        run.App.Run(1);
        Assert.Null(BareWindows.AlertTitle);
        SignUp("ann@example.com");
        CommunityVerificationLinkHandler.SubmitStoredCode();
        CommunityVerificationLinkHandler.SubmitStoredCode();
        Assert.Equal("Success: Your verification code was redeemed successfully.", ReadAlert());
        CommunityVerificationLinkHandler.SubmitStoredCode();
        run.App.Run(1);
        Assert.Null(BareWindows.AlertTitle);
        AssertNoSecretInTheLog();
    }

    string Open(string link)
    {
        var way = DeepLinkManager.Instance.ProcessExternalDeepLinkAsync(link);
        var read = ReadAlert();
        Assert.True(run.App.End(way));
        return read;
    }

    string ReadAlert()
    {
        run.App.Until(() => BareWindows.AlertTitle is not null);
        var read = $"{BareWindows.AlertTitle}: {BareWindows.AlertMessage}";
        BareWindows.PressAlert();
        run.App.Step(2);
        Assert.Empty(Referring.Covers);
        return read;
    }

    void SignUp(string email) => run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync(email, "secret"), frame: 0.02);

    void AssertNoSecretInTheLog() => Assert.DoesNotContain(run.App.Lines, line => line.Text.Contains(Secret));
}
