namespace Sdk.Tests;

public class PrivacyTests
{
    [Fact]
    public void ThePlayerIsFollowedFromTheAgreementOnAndNotBefore()
    {
        using var app = new Headless();
        BareWindows.Register();
        var calls = "";
        Action first = () => calls += "1", second = () => calls += "2", gone = () => calls += "-";
        PrivacyManager.WhenTrackingAllowed += first;
        PrivacyManager.WhenTrackingAllowed += gone;
        PrivacyManager.WhenTrackingAllowed += second;
        PrivacyManager.WhenTrackingAllowed += first;
        PrivacyManager.WhenTrackingAllowed -= gone;
        Assert.Equal((false, PrivacyManager.ATTAuthStatusCode.StatusNotDetermined, ""),
            (PrivacyManager.IsTrackingAllowed, PrivacyManager.AppTrackingTransparencyAuthStatus, calls));

        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        Assert.Equal((true, PrivacyManager.ATTAuthStatusCode.StatusAuthorized, "121"),
            (PrivacyManager.IsTrackingAllowed, PrivacyManager.AppTrackingTransparencyAuthStatus, calls));
        PrivacyManager.WhenTrackingAllowed += second;
        Assert.Equal("1212", calls);
    }
}
