namespace Sdk.Tests;

public class TermsTests
{
    const string Version = "termsAgreementVersion", Timestamp = "termsAgreementTimestamp";

    [Theory]
    [InlineData("", "", false)]
    [InlineData("1.0.2", "1000", false)]
    [InlineData("1.0.3", "abc", false)]
    [InlineData("1.0.3", "1000.5", true)]
    public void ThePlayerIsAskedUnlessTheseTermsAreAgreed(string version, string timestamp, bool isAgreed)
    {
        using var app = new Headless();
        var window = Register();
        Preferences.SetText(Version, version);
        Preferences.SetText(Timestamp, timestamp);
        var (terms, released) = (TermsAgreement.Instance, 0);
        terms.AgreedImmediate += () => released++;
        var wait = terms.WaitForTermsAgreementAsync();

        AdMediation.Start();
        app.Step(2);

        Assert.Equal((isAgreed, !isAgreed, isAgreed ? 1 : 0), (terms.AreTermsAgreed, window.Active, released));
        Assert.Equal(timestamp != "abc", Preferences.Has(Timestamp));
        if (isAgreed) return;
        terms.OnTermsAgreedButtonPressed();
        app.End(wait);
        Assert.Equal(("1.0.3", 1), (Preferences.GetText(Version), released));
        Assert.Equal(App.Clock.GetUtcNow().ToUnixTimeMilliseconds(), terms.AgreedTermsTimestamp.Value, tolerance: 100);
        Assert.True(window.IsDestroyed);
        terms.AgreedImmediate += () => released++;
        Assert.Equal(2, released);
    }

    [Fact]
    public void WhoWaitsInVainIsReleasedWhenTheApplicationEnds()
    {
        Task wait;
        using (var app = new Headless())
        {
            Register();
            wait = TermsAgreement.Instance.WaitForTermsAgreementAsync();
            app.Step();
            Assert.False(wait.IsCompleted);
        }
        Assert.True(wait.IsCanceled);
    }

    [Fact]
    public void NoListenerHoldsUpTheOthers()
    {
        using var app = new Headless();
        Register();
        var (terms, heard) = (TermsAgreement.Instance, 0);
        terms.AgreedImmediate += () => throw new InvalidOperationException("no");
        terms.AgreedImmediate += () => heard++;

        terms.DispatchTermsAgreedEvent();

        Assert.Equal(1, heard);
        Assert.Contains(app.Said(LogLevel.Error), line => line.Contains("SaveTermsAgreementTimeAndVersion: exception type InvalidOperationException: no"));
        terms.AgreedImmediate += Again;
        terms.DispatchTermsAgreedEvent();
        Assert.Contains(app.Said(LogLevel.Error), line => line.Contains("infinite loop detected"));

        void Again() => terms.AgreedImmediate += Again;
    }

    /// <summary>Makes the terms known and gives back the window in which they are.</summary>
    static SceneObject Register()
    {
        BareWindows.Register();
        var window = new SceneObject("Window") { Active = false };
        Assets.Register("Prefabs/Terms Agreement", new Template<TermsAgreement>(() =>
            new("Terms") { Components = [new TermsAgreement { tovraTermsWindow = window }], Children = [window] }));
        return window;
    }
}
