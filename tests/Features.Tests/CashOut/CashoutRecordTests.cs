/*
 * Checks how replies of the back end become records: the cash-out configuration, the last
 * cash-out, the next step of an account deletion and the entry for another game. CashOut builds a
 * valid reply, and the tests copy it with one value replaced to see whether reading fails. The
 * records differ in strictness: cash-out data of a wrong kind throws, while an unreadable action
 * or game entry gives a failure or an empty record.
 */
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public sealed class CashoutRecordTests : IDisposable
{
    /// <summary>
    /// Running for every test, because it collects the log lines that are searched for secrets.
    /// </summary>
    readonly Headless app = new();

    public void Dispose() => app.Dispose();

    /// <summary>
    /// Without an argument the last cash-out is an empty dictionary, which means there was none. A
    /// null in that place is an error.
    /// </summary>
    static Reply CashOut(Reply? last = null) => new()
    {
        ["isCashoutAvailable"] = true,
        ["exchangeRate"] = 1.5,
        ["bitcoinExchangeRate"] = 2.0,
        ["platforms"] = new Reply { ["play wallet"] = "Play Wallet", ["other"] = null },
        ["lastCashout"] = last ?? [],
    };

    [Fact]
    public void ACashOutReportIsReadAsAWholeOrNotAtAll()
    {
        var config = UserCashoutConfig.From(new(CashOut()));
        Assert.True(config is { IsCashoutAvailable: true, HasCashedOutBefore: false, MinRequiredPoints: 0 });
        Assert.Same(LastCashOut.Empty, config.LastCashOut);
        Assert.EndsWith("Platforms : 'Play Wallet;<null>'", config.ToString());

        // A whole number where a fraction is expected, two nulls and a text where a dictionary
        // belongs: each is enough to refuse the entire reply.
        foreach (var (key, value) in new (string, object?)[] { ("exchangeRate", 1L), ("isCashoutAvailable", null), ("lastCashout", null), ("currencies", "text") })
        {
            Assert.ThrowsAny<Exception>(() => UserCashoutConfig.From(new(new Reply(CashOut()) { [key] = value })));
        }
    }

    [Fact]
    public void WhatGivesAwayAPayoutStaysOutOfTheLog()
    {
        var config = UserCashoutConfig.From(new(CashOut(new()
        {
            ["cashoutEmail"] = "ann@example.com", ["lnurl"] = "LNURL1SECRET", ["fundsSentAt"] = "1700000000000", ["status"] = "PENDING", ["userInAppNotified"] = true,
        })));
        Assert.Equal("LNURL1SECRET", config.LastCashOut!.CashOutLnUrl);
        // The time arrives as text, in milliseconds since the Unix epoch, and is read as UTC.
        // Comparing DateTime values ignores their Kind, so this checks the clock reading alone.
        Assert.Equal(new DateTime(2023, 11, 14, 22, 13, 20), config.LastCashOut.Date);
        Assert.True(config.HasCashedOutBefore && config.LastCashOut.UserNotified);
        // Reading writes one line at Info level. It may tell the status, but neither the LNURL nor
        // the mail address.
        Assert.Contains("PENDING", app.Said(LogLevel.Info).Single());
        Assert.DoesNotContain(app.Lines.Select(line => line.Text).Append(config.ToString()), text => text.Contains("SECRET"));
        Assert.DoesNotContain(app.Lines, line => line.Text.Contains("ann@"));

        // The same moment as a number, a text that is no number, and a flag written as text all
        // throw.
        foreach (var (key, value) in new (string, object?)[] { ("fundsSentAt", 1700000000000), ("fundsSentAt", "soon"), ("userInAppNotified", "true") })
        {
            Assert.ThrowsAny<Exception>(() => LastCashOut.From(new Reply { [key] = value }));
        }
    }

    /// <summary>
    /// The comparison respects case, so "AccountDeleted" is a failure; a number in place of the
    /// text is a failure too and does not throw.
    /// </summary>
    [Theory]
    [InlineData("tovraEmailVerification", DeleteAccountResult.NeedsVerification)]
    [InlineData("accountDeleted", DeleteAccountResult.Success)]
    [InlineData("AccountDeleted", DeleteAccountResult.Failure)]
    [InlineData(5L, DeleteAccountResult.Failure)]
    public void TheNextStepIsReadExactly(object action, DeleteAccountResult expected) =>
        Assert.Equal(expected, ActionRequestResult.From(new CallResult(new Reply { ["action"] = action })).ToAccountDeleteResult());

    [Fact]
    public void AnEntryForAnotherGameNeedsAllItsAddresses()
    {
        Reply entry = new() { ["url"] = "u", ["bundleid"] = "b", ["landingurl"] = "l" };
        Assert.False(CrossPromotionFile.From(entry).IsEmpty());
        // One address of the wrong kind makes the entry count as empty, although the other two are
        // fine.
        Assert.True(CrossPromotionFile.From(new Reply(entry) { ["url"] = 5L }).IsEmpty());
        Assert.True(CrossPromotionFile.From(null).IsEmpty());
    }
}
