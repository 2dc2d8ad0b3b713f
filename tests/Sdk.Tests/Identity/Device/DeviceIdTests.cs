namespace Sdk.Tests;

public sealed class DeviceIdTests : IDisposable
{
    const string Device = "tovraDeviceGUID", Luid = "appAccountLUID", None = "00000000-0000-0000-0000-000000000000", Own = "com.tovra.pelmora", Sister = "com.tovra.tavilo";

    static readonly string shared = new('s', 28), mine = new('m', 28), theirs = new('t', 28);

    readonly Headless app = new();

    public DeviceIdTests() => BareWindows.Register();

    static string Folder => Family.Folder;

    public void Dispose() => app.Dispose();

    static void Hold(string bundleId, string key, string value, int version = 1)
    {
        Directory.CreateDirectory(Path.Combine(Folder, bundleId));
        File.WriteAllText(Path.Combine(Folder, bundleId, key), value);
        File.WriteAllText(Path.Combine(Folder, bundleId, "app.json"), $$"""{"VersionCode": {{version}}, "EnvironmentName": "PROD"}""");
    }

    static string Held(string bundleId, string key) => File.ReadAllText(Path.Combine(Folder, bundleId, key));

    [Fact]
    public void TheFirstAppOfTheFamilyMakesTheIds()
    {
        UserTrackingManager.EnsureCreated();
        Assert.Matches("^[A-Za-z0-9]{28}$", UserTrackingManager.TovraDeviceGuid);
        Assert.Equal(UserTrackingManager.TovraDeviceGuid, TovraPreferences.ReadStringSolo(Device));
        Assert.Equal(4, Guid.Parse(UserTrackingManager.AppDeviceGuid).Version);
        Assert.Equal(("", Preferences.GetText("appDeviceGUID")), (UserTrackingManager.Luid, UserTrackingManager.AppDeviceGuid));
        Assert.True(UserTrackingManager.Instance.WaitForReadyAsync().IsCompletedSuccessfully);
    }

    [Fact]
    public void ANewAppTakesOverWhatTheFamilyHas()
    {
        Hold(Sister, Device, shared);
        Hold(Sister, Luid, "shared_L");
        UserTrackingManager.EnsureCreated();
        Assert.Equal((shared, "shared_L"), (UserTrackingManager.TovraDeviceGuid, UserTrackingManager.Luid));
        Assert.Equal((shared, "shared_L"), (Held(Own, Device), Held(Own, Luid)));
    }

    [Fact]
    public void WhereAppsDifferTheOwnDeviceAndTheGuestOfTheNewestAppCount()
    {
        Hold(Own, Device, mine);
        Hold(Own, Luid, "mine_L");
        Hold(Sister, Device, theirs);
        Hold(Sister, Luid, "theirs_L", version: 2);
        UserTrackingManager.EnsureCreated();
        Assert.Equal((mine, "theirs_L"), (UserTrackingManager.TovraDeviceGuid, UserTrackingManager.Luid));
        Assert.Equal((mine, "theirs_L", mine, "theirs_L"), (Held(Own, Device), Held(Own, Luid), Held(Sister, Device), Held(Sister, Luid)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("../../etc/passwd")]
    [InlineData("a\nb_L")]
    [InlineData("12345")]
    [InlineData(null)]
    public void WhatIsNoIdIsIgnored(string? damaged)
    {
        damaged ??= new string('a', 300_000) + "_L";
        Hold(Own, Device, damaged);
        Hold(Own, Luid, damaged);
        Hold(Sister, Device, shared);
        Hold(Sister, Luid, "shared_L");
        UserTrackingManager.EnsureCreated();
        Assert.Equal((shared, "shared_L"), (UserTrackingManager.TovraDeviceGuid, UserTrackingManager.Luid));
        Assert.Equal((shared, "shared_L"), (Held(Own, Device), Held(Own, Luid)));
    }

    [Fact]
    public void AnIdThatCanNotBeReadJustNowIsNotReplaced()
    {
        Hold(Sister, Luid, "shared_L");
        Directory.CreateDirectory(Path.Combine(Folder, Own, Device)); // A folder in place of the id's file: it can't be read, nor written.
        UserTrackingManager.EnsureCreated();
        Assert.Matches("^[A-Za-z0-9]{28}$", UserTrackingManager.TovraDeviceGuid);
        Assert.Equal("shared_L", UserTrackingManager.Luid);
        Assert.False(File.Exists(Path.Combine(Folder, Sister, Device)));
    }

    [Fact]
    public void WhateverTheDeviceAnswersThereIsAnIdForAdvertisersInTime()
    {
        var (late, taken) = (new TaskCompletionSource<string>(), new List<string>());
        var ids = UserTrackingManager.Instance;
        ids.Fetch("good", () => Task.FromResult("id"), taken.Add);
        ids.Fetch("empty", () => Task.FromResult(""), taken.Add);
        ids.Fetch("failed", () => Task.FromException<string>(new InvalidOperationException()), taken.Add);
        Assert.Equal(["id", None, None], taken);
        ids.Fetch("late", () => late.Task, taken.Add);
        app.Run(seconds: 7.4);
        Assert.Equal(3, taken.Count);
        app.Run(seconds: 0.2);
        late.SetResult("late");
        app.Step();
        Assert.Equal([None, "late"], taken[3..]);
    }

    [Fact]
    public void WebPagesLearnAboutTheApp()
    {
        Assert.Equal(["appId", "appVersion", "sdkVersion", "gameId", "platform", "more"], GameInfoDictionary.GetGameInfo(new Dictionary<string, string> { ["more"] = "1" }).Keys);
        Assert.Throws<ArgumentException>(() => GameInfoDictionary.GetGameInfo(new Dictionary<string, string> { ["appId"] = "other" }));
    }
}
