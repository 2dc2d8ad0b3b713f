using static TovraSDK.ExternalAuth;

namespace Features.Tests;

public sealed class AppleTests : IDisposable
{
    readonly CloudRun run = new CloudRun().Ready();
    readonly SceneObject waiting = new("Waiting") { Active = false };
    readonly WexlorAppleAuth apple;
    readonly List<string> told = [];

    public AppleTests()
    {
        apple = new() { _loadingScreen = waiting };
        Scenes.Active.Add(new("Apple")
        {
            Components = [apple, new CredentialHandler { GoogleAuth = new(), FacebookAuth = new() }], Children = [waiting],
        });
        AppleAuth.OnCancel += () => told.Add("cancelled");
        CredentialHandler.OnLinkComplete += provider => told.Add($"{provider} linked");
        run.App.Step();
    }

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(AuthAction.Auth, "token=", "Login Failed", true)]
    [InlineData(AuthAction.Auth, "", "Login Failed", true)]
    [InlineData(AuthAction.Unlink, "token=secret-token", "Login Failed", true)]
    [InlineData(AuthAction.Link, "done=yes&token=secret-token", "Error", false)]
    [InlineData(AuthAction.Link, "success=false&code=auth/credential-already-in-use", "Account Already Linked!", false)]
    [InlineData(AuthAction.Link, "success=false&code=auth/email-already-in-use", "Error Code 8", false)]
    public void The_page_can_refuse(AuthAction action, string response, string title, bool isCancelled)
    {
        WexlorAppleAuth.NativelyInvokedCallback(new(Successful: true, Response: response), (int)action);
        run.App.Step();
        Assert.Equal(title, BareWindows.AlertTitle);
        Assert.Equal(isCancelled ? ["cancelled"] : [], told);
        Assert.DoesNotContain(run.App.Lines, line => line.Text.Contains("secret-token"));
    }

    [Fact]
    public void The_page_can_fail_or_be_closed()
    {
        WexlorAppleAuth.NativelyInvokedCallback(new(Cancelled: true), (int)AuthAction.Auth);
        Assert.Null(BareWindows.AlertTitle);
        WexlorAppleAuth.NativelyInvokedCallback(new(ErrorCode: 1001), (int)AuthAction.Auth);
        run.App.Step();
        Assert.Equal("Error Code: 1001", BareWindows.AlertTitle);
        Assert.Equal(["cancelled", "cancelled"], told);
    }

    [Fact]
    public void Apple_joins_the_account_even_if_that_cannot_be_read_again()
    {
        WexlorAppleAuth.NativelyInvokedCallback(new(Successful: true, Response: "success=true"), (int)AuthAction.Link);
        Assert.True(waiting.Active);
        run.App.Until(() => told.Count > 0);
        Assert.False(waiting.Active);
        Assert.Equal(["Apple linked"], told);
    }

    [Fact]
    public void Without_a_way_to_show_the_page_a_sign_in_ends_at_once()
    {
        apple.OnAuthButtonPressed("");
        apple.OnLinkAccountButtonPressed();
        run.App.Until(() => told.Count == 2);
        Assert.Equal(["cancelled", "cancelled"], told);
        Assert.False(waiting.Active);
        run.App.Failure<InvalidOperationException>(apple.LoginWeb(AuthAction.Unlink));
        Assert.Equal(3, told.Count);
    }
}
