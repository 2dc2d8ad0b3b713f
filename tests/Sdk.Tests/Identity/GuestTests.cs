namespace Sdk.Tests.Identity;

public class GuestTests
{
    [Fact]
    public void AFreshInstallHasAGuestWhoStays()
    {
        using var run = new CloudRun(agreed: false);
        run.App.Until(Auth.IsReady);
        var guest = run.App.End(Auth.User.GetUidAsync());
        Assert.Equal((guest, guest, true, true), (HostedAuth.CurrentUser!.Uid, UserTrackingManager.Luid, Auth.User.IsLimitedAccount, Auth.HasLimitedAccountSuffix(guest)));

        run.Restart();
        run.App.Until(Auth.IsReady);
        Assert.Equal(guest, run.App.End(Auth.User.GetUidAsync()));

        run.Restart("preferences.json", "family/com.tovra.pelmora/sign-in.json");
        run.App.Until(Auth.IsReady);
        Assert.Equal(guest, run.App.End(Auth.User.GetUidAsync()));
    }
}
