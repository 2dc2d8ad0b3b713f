using System.Buffers.Text;
using System.Text;

namespace Sdk.Tests;

public class UserTests
{
    static readonly Auth.UserSnapshot Guest = Auth.UserSnapshot.Guest,
        Limited = new() { UncorrectedUserId = "ann1_L", IsLimitedAccount = true, IsAuthenticated = true },
        Other = new() { UncorrectedUserId = "bob1_L", IsLimitedAccount = true, IsAuthenticated = true },
        Standard = new() { UncorrectedUserId = "ann", IsAuthenticated = true },
        Renamed = new() { UncorrectedUserId = "ANN", IsAuthenticated = true, DisplayName = "Ann" };

    [Fact]
    public void AGuestIsTheSameBeforeAndAfterSigningIn()
    {
        (Auth.UserSnapshot One, Auth.UserSnapshot? Other, bool Same)[] pairs =
        [
            (Guest, Limited, true), (Limited, Guest, true), (Guest, null, true), (Limited, null, true), (Standard, Renamed, true),
            (Limited, Other, false), (Standard, null, false), (Standard, Limited, false), (Standard, Guest, false),
        ];
        foreach (var (one, other, same) in pairs)
        {
            Assert.Equal(same, one.Equals(other));
            Assert.Equal(same && other is not null, one == other);
            Assert.Equal(same && other is not null, other == one);
        }
        Assert.Equal(Guest.GetHashCode(), Limited.GetHashCode());
    }

    [Theory]
    [InlineData("abc_L", true)]
    [InlineData("7up", true)]
    [InlineData("123", false)]
    [InlineData("a-b", false)]
    [InlineData("é", false)]
    [InlineData("abc\n", false)]
    [InlineData("123\n", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void AUidIsLettersAndNotOnlyDigits(string? uid, bool valid) => Assert.Equal(valid, CloudUserExtensions.IsValidUserId(uid));

    [Theory]
    [InlineData("""{"user_id": "ann", "sub": "bob"}""", "ann", 0)]
    [InlineData("""{"sub": "bob", "name": "???>>>~~~"}""", "bob", 1)]
    [InlineData("""{"user_id": "1", "sub": "2"}""", null, 2)]
    public void TheUidIsReadFromAnIdToken(string payload, string? uid, int warnings)
    {
        using var app = new Headless();
        var found = CloudUserExtensions.DecodeUserIdFromJwt($"head.{Base64Url.EncodeToString(Encoding.UTF8.GetBytes(payload))}.signature", out var read);
        Assert.Equal((uid is not null, uid, warnings), (found, read, app.Said(LogLevel.Warning).Count()));
    }

    [Theory]
    [InlineData("a.b")]
    [InlineData("a.b.c")]
    [InlineData("a.!!!!.c")]
    public void WhatIsNoIdTokenFails(string token) => Assert.Throws<FormatException>(() => CloudUserExtensions.GetJwtPayload(token));

    [Fact]
    public void SomebodyWithAnUnlikelyUidIsKnownByTheirToken()
    {
        using var between = new FakeBackEnd();
        using var run = new CloudRun(other: between).Ready();
        var token = $"head.{Base64Url.EncodeToString("""{"user_id": "ann"}"""u8)}.signature";
        between.Answers["accounts/password"] = FakeBackEnd.Account("a-n-n", token);
        run.App.End(HostedAuth.SignInWithPasswordAsync("ann@example.com", "secret"));
        Assert.Equal(("a-n-n", "ann"), (Auth.User.Snapshot().UncorrectedUserId, run.App.End(Auth.User.GetUidAsync())));
        Assert.Equal("ann", Analytics.UserId);
    }

    [Fact]
    public void ListenersHearOnceAndAFailingOneIsOnlyLogged()
    {
        using var run = new CloudRun(agreed: false);
        var heard = 0;
        Auth.IdentityChangedImmediate += _ => heard++;
        run.App.Until(Auth.IsReady);
        Assert.Equal(1, heard);
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        run.Ready();
        Auth.IdentityChangedImmediate += _ => heard++;
        Assert.Equal(2, heard);

        using var until = Auth.CreateIdentityChangedCancellationToken(out var token);
        Auth.IdentityChanged += _ => throw new InvalidOperationException("Oops.");
        Auth.IdentityChanged += _ => heard++;
        run.App.End(Auth.User.UpdateCurrentUserAsync(Auth.IdentityChangedEmitCondition.IfChanged));
        Assert.False(token.IsCancellationRequested);
        run.App.End(Auth.User.UpdateCurrentUserAsync(Auth.IdentityChangedEmitCondition.ForceEmit));
        Assert.True(token.IsCancellationRequested);
        Assert.Equal(4, heard);
        Assert.Contains(run.App.Said(LogLevel.Error), line => line.Contains("Oops."));
    }
}
