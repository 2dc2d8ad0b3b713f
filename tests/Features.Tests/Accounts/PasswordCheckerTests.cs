/*
 * Checks a PasswordChecker against a local fake back end, which plays the service that looks up
 * hashes by their first digits. The constructor enters the fake's address in the app's settings
 * and puts the checker into the active scene. A test then starts a check, runs the headless app
 * until IsDone and reads PasswordIsSecure.
 */
namespace Features.Tests;

public sealed class PasswordCheckerTests : IDisposable
{
    // The hash of "password" is 5BAA61E4C9B93F3F0682250B6CF8331B7EE68FD8.
    const string Prefix = "range/5BAA6", Suffix = "1E4C9B93F3F0682250B6CF8331B7EE68FD8";

    readonly Headless app = new();
    readonly FakeBackEnd service = new();
    readonly PasswordChecker checker = new();

    public PasswordCheckerTests()
    {
        Assets.Register("TovraSDK_apps", new AppFamily([], "", "", "", new(""), new(""), service.Address.AbsoluteUri));
        Scenes.Active.Add(new("Checker") { Components = [checker] });
    }

    public void Dispose()
    {
        app.Dispose();
        service.Dispose();
    }

    /// <summary>
    /// The suffix makes the password bad even under a 503, while the same suffix in lower case is
    /// not recognised and leaves it good.
    /// </summary>
    [Theory]
    [InlineData(200, $"0018A45C4D1DEF81644B54AB7F969B88D65:1\r\n{Suffix}:42\r\n", false)]
    [InlineData(503, Suffix, false)]
    [InlineData(200, "1e4c9b93f3f0682250b6cf8331b7ee68fd8:42", true)]
    [InlineData(200, FakeBackEnd.Break, true)]
    public void A_password_is_as_good_as_the_service_says(int status, string body, bool isSecure)
    {
        service.Answers[Prefix] = (status, body);
        checker.CheckPassword("password");
        // Before the first frame the checker already answers "secure", so that answer means
        // something only once IsDone is true.
        Assert.Equal((false, true), (checker.IsDone(), checker.PasswordIsSecure()));
        app.Until(checker.IsDone);
        Assert.Equal(isSecure, checker.PasswordIsSecure());
        // Only the first five digits of the hash go out, in the path.
        Assert.All(service.Requests, request => Assert.Equal((Prefix, ""), (request.Path, request.Body)));
    }

    [Fact]
    public void Only_the_last_password_counts()
    {
        service.Answers[Prefix] = (200, Suffix);
        checker.CheckPassword("password");
        checker.CheckPassword("something else");
        app.Until(checker.IsDone);
        app.Until(() => service.Requests.Length == 2);
        // The first password's answer would make the result bad, so it gets time to arrive late
        // and do harm.
        app.Run(0.2);
        Assert.True(checker.PasswordIsSecure());
    }

    [Fact]
    public void Without_a_connection_a_password_is_good_enough()
    {
        // The fake is disposed again after the test, so its Dispose has to bear a second call.
        service.Dispose();
        checker.CheckPassword("password");
        app.Until(checker.IsDone);
        Assert.True(checker.PasswordIsSecure());
    }
}
