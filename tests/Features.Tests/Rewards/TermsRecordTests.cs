namespace Features.Tests;

public class TermsRecordTests
{
    [Theory]
    [InlineData("1.0.3", -120_000, false)]
    [InlineData("1.0.3", -121_000, true)]
    [InlineData("1.0.2", 0, true)]
    [InlineData(null, 0, true)]
    public void TheBackEndHearsOnceOfWhatItDoesNotKnow(string? version, double later, bool isTold)
    {
        using var run = new CloudRun(instead: name => name == "tovrasdk-userRewardConfig" ? [] : null).Ready();
        var knows = new UserRewardConfig(Auth.User.Snapshot(), new Dictionary<string, object?>
        {
            ["termsVersion"] = version, ["termsAgreedAt"] = TermsAgreement.Instance.AgreedTermsTimestamp.Value + later, ["adUnitIdList"] = new Dictionary<string, object?>(),
        });
        Hear();
        Assert.Equal(0, Records());

        run.App.End(HostedAuth.CreateUserAsync("ada@pelmora.test", "secret"));
        Hear();
        Hear();
        Assert.Equal(isTold ? 1 : 0, Records());
        if (isTold) run.App.Until(() => run.App.Lines.Any(line => line.Text.Contains("successfully upgraded users terms of agreement")));

        void Hear()
        {
            UserDataManager.Instance.UserRewardConfig = knows;
            UserDataManager.RaiseUserRewardUpdatedEvent();
        }

        int Records() => run.App.Lines.Count(line => line.Text.Contains("recording terms agreement v 1.0.3"));
    }
}
