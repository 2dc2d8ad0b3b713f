using static TovraSDK.Constants.GameUnique.APP_BUNDLE_ID;

namespace Sdk.Tests;

public sealed class TovraPreferencesTests : IDisposable
{
    readonly Headless app = new();

    public void Dispose() => app.Dispose();

    [Fact]
    public void WhatNoAppHoldsIsTheDefaultAsIfThisOneHeldIt()
    {
        TovraPrefItem byDefault = new(PELMORA, TovraPreferences.GetProviderVersionCode(), "PROD", "none");
        Assert.Equal([byDefault], TovraPreferences.ReadString("id", "none"));
        new FamilyStore(new([PELMORA, TAVILO], TAVILO), "").Write("id", "theirs");
        Assert.Equal([byDefault with { BundleId = TAVILO, EnvironmentName = "UNKNOWN", Value = "theirs" }], TovraPreferences.ReadString("id", "none"));
        TovraPreferences.WriteString("id", "ours", replicate: true);
        Assert.Equal([(PELMORA, "ours"), (TAVILO, "ours")], TovraPreferences.ReadString("id", "none").Select(item => (item.BundleId, item.Value)));
    }

    [Fact]
    public void AStoreThatCannotBeOpenedIsTriedAgain()
    {
        File.WriteAllText(Family.Folder, "in the way");
        Assert.ThrowsAny<IOException>(() => TovraPreferences.WriteStringSolo("id", "x"));
        Assert.Equal(["none"], TovraPreferences.ReadString("id", "none").Select(item => item.Value));
        Assert.Contains("TovraPrefState = \n", CrashReportCustomKeys.GetCurrentlySetKeys());
        File.Delete(Family.Folder);
        TovraPreferences.WriteStringSolo("id", "x");
        Assert.Equal("x", TovraPreferences.ReadStringSolo("id"));
    }

    [Fact]
    public void OtherThreadsAreRefused() =>
        app.Failure<InvalidOperationException>(Task.Run(() => TovraPreferences.ReadStringSolo("id")));
}
