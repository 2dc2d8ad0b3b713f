namespace Platform.Tests;

/// <summary>Two apps of the family, and some that don't belong to it, on one machine.</summary>
public sealed class FamilyStoreTests : IDisposable
{
    const string Own = "com.tovra.pelmora", Sister = "com.tovra.tavilo", Stranger = "com.example.stranger";

    readonly Headless app = new();
    readonly FamilyStore own = Store(Own);

    public void Dispose() => app.Dispose();

    static FamilyStore Store(string bundleId, string environment = "PROD") => new(new([Own, Sister], bundleId), environment);

    static string PathOf(string bundleId, string name = "") => Path.Combine(Family.Folder, bundleId, name);

    [Fact]
    public void Every_app_has_a_value_of_its_own_that_the_others_see_at_once()
    {
        own.Write("id", "first");
        Assert.False(Directory.Exists(PathOf(Sister)));
        var sister = Store(Sister, "STAGE");
        Assert.Equal((false, "none"), (sister.Has("id"), sister.Read("id", "none")));
        sister.Write("id", "säcond");
        Assert.Equal([new(Own, FamilyStore.VersionCode, "PROD", "first"), new(Sister, FamilyStore.VersionCode, "STAGE", "säcond")], own.Query("id"));
        Assert.Equal([Sister, Own], sister.Query("id").Select(item => item.BundleId));

        sister.Write("id", "", replicate: true);
        Assert.Equal((true, ""), (own.Has("id"), own.Read("id", "none")));
        own.Delete("id");
        own.Delete("id");
        Assert.Equal([Sister], own.Query("id").Select(item => item.BundleId));
    }

    [Fact]
    public void An_app_that_cannot_be_read_is_left_out_and_does_not_stop_a_replication()
    {
        own.Write("id", "good");
        var sister = Store(Sister);
        Directory.CreateDirectory(PathOf(Sister, "id"));
        Assert.Equal(["good"], own.Query("id").Select(item => item.Value));
        own.Write("id", "better", replicate: true);
        Assert.Equal("better", own.Read("id"));

        File.WriteAllText(PathOf(Sister, "app.json"), "{");
        sister.Write("name", "x");
        Assert.Equal([new(Sister, 0, "", "x")], own.Query("name"));
    }

    [Fact]
    public void Nobody_from_outside_takes_part()
    {
        own.Write("id", "secret");
        Assert.Throws<ArgumentException>(() => Store(Stranger));
        Directory.CreateDirectory(PathOf(Stranger));
        File.WriteAllText(PathOf(Stranger, "id"), "planted");
        own.Write("id", "secret", replicate: true);
        Assert.Equal("planted", File.ReadAllText(PathOf(Stranger, "id")));
        Assert.Equal([Own], own.Query("id").Select(item => item.BundleId));
        Assert.All(["", "../id", "a/b", "app.json"], key => Assert.Throws<ArgumentException>(() => own.Write(key, "x")));
    }

    [Fact]
    public void Other_users_cannot_look_in()
    {
        if (OperatingSystem.IsWindows()) return; // On Windows the user's own folder is closed already.
        const UnixFileMode Others = (UnixFileMode)0b111_111;
        File.SetUnixFileMode(Family.Folder, File.GetUnixFileMode(Family.Folder) | Others);
        Store(Own).Write("id", "secret");
        Assert.Equal(default, File.GetUnixFileMode(Family.Folder) & Others);
        Assert.Equal(default, File.GetUnixFileMode(PathOf(Own, "id")) & Others);
    }

    [Fact]
    public void Readers_only_ever_see_whole_values()
    {
        string[] values = [new('a', 50_000), new('b', 50_000)];
        var sister = Store(Sister);
        var writing = Task.Run(() =>
        {
            for (var round = 0; round < 30; round++) own.Write("id", values[round % 2], replicate: true);
        });
        while (!writing.IsCompleted) Assert.All(sister.Query("id"), item => Assert.Contains(item.Value, values));
        app.End(writing);
    }
}
