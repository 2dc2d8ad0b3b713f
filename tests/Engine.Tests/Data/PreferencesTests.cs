namespace Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly TestFolder folder = new();

    public PreferencesTests()
    {
        Storage.Folder = folder.Path;
        Preferences.Reload();
    }

    public void Dispose()
    {
        Preferences.Reload(); // Else the next test saves what this one has changed.
        folder.Dispose();
    }

    static void Restart()
    {
        Preferences.Save();
        Preferences.Reload();
    }

    [Fact]
    public void Values_survive_a_restart_exactly()
    {
        float[] fractions = [0.1f, 1, -0f, 1 / 3f, float.MaxValue, float.Epsilon, float.NaN, float.NegativeInfinity];
        string[] texts = ["", "1", "Zoë\n\"\u0000\ud83d\udd2a", "null"];
        for (var i = 0; i < fractions.Length; i++)
            Preferences.SetFloat($"fraction {i}", fractions[i]);
        for (var i = 0; i < texts.Length; i++)
            Preferences.SetText($"text {i}", texts[i]);
        Preferences.SetInt("whole", int.MinValue);
        Restart();

        Assert.Equal(int.MinValue, Preferences.GetInt("whole"));
        Assert.Equal(fractions.Select(BitConverter.SingleToInt32Bits),
            fractions.Select((_, i) => BitConverter.SingleToInt32Bits(Preferences.GetFloat($"fraction {i}"))));
        Assert.Equal(texts, texts.Select((_, i) => Preferences.GetText($"text {i}", "none")));
    }

    [Fact]
    public void A_value_of_another_kind_reads_as_the_fallback()
    {
        Preferences.SetFloat("points", 3);
        Restart();
        Assert.Equal((7, 3f, "none"), (Preferences.GetInt("points", 7), Preferences.GetFloat("points", 7), Preferences.GetText("points", "none")));

        Preferences.SetText("points", "3");
        Assert.Equal((7, 7f, "3"), (Preferences.GetInt("points", 7), Preferences.GetFloat("points", 7), Preferences.GetText("points")));
    }

    [Fact]
    public void Deleted_keys_are_gone_for_good()
    {
        Preferences.SetInt("a", 1);
        Preferences.SetInt("b", 2);
        Preferences.Delete("a");
        Restart();
        Assert.Equal((false, true), (Preferences.Has("a"), Preferences.Has("b")));
    }

    [Fact]
    public void A_change_is_saved_a_second_later_even_when_more_follow()
    {
        Preferences.SaveIfDue(10);
        Preferences.SetInt("a", 1);
        Preferences.SaveIfDue(10.1);
        Preferences.SetInt("a", 2);
        Preferences.SaveIfDue(11);
        Assert.False(File.Exists(folder["preferences.json"]));

        Preferences.SaveIfDue(11.2);
        Preferences.Reload();
        Assert.Equal(2, Preferences.GetInt("a"));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(folder["preferences.json"]));
    }

    [Fact]
    public void The_app_saves_when_it_ends()
    {
        using (new Headless(storage: folder.Path))
            Preferences.SetInt("a", 1);
        using (new Headless(storage: folder.Path))
            Assert.Equal(1, Preferences.GetInt("a"));
    }

    [Fact]
    public void What_another_process_has_written_meanwhile_stays()
    {
        foreach (var key in new[] { "a", "b", "c" }) Preferences.SetInt(key, 1);
        Restart();
        Assert.Equal(1, Preferences.GetInt("a"));
        File.WriteAllText(folder["preferences.json"], """{ "a": { "Int": 5 }, "c": { "Int": 1 }, "d": { "Int": 6 } }""");

        Preferences.SetInt("a", 1); // Nothing new for this process.
        Preferences.SetInt("b", 2);
        Preferences.Delete("c");
        Restart();
        Assert.Equal([5, 2, 0, 6], new[] { "a", "b", "c", "d" }.Select(key => Preferences.GetInt(key)));
    }

    [Fact]
    public void Processes_that_write_at_the_same_time_lose_nothing_of_each_other()
    {
        string[] keys = [.. Enumerable.Range(0, 10).Select(i => $"{i}")]; // More would wait for a slow disk longer than a process does.
        Parallel.ForEach(keys, key => Assert.Empty(PreferencesFile.Write(folder["preferences.json"], new() { [key] = new() { Int = 1 } }, [key])));
        Assert.All(keys, key => Assert.True(Preferences.Has(key)));
    }

    [Fact]
    public void What_could_not_be_saved_is_saved_the_next_time()
    {
        using var log = new LogRecorder();
        Preferences.SetInt("a", 1);
        Directory.CreateDirectory(folder["preferences.json"]);
        Preferences.Save();
        Assert.Contains("could not be saved", log.Lines.Single());

        Directory.Delete(folder["preferences.json"]);
        Preferences.SetInt("b", 2);
        Restart();
        Assert.Equal((1, 2), (Preferences.GetInt("a"), Preferences.GetInt("b")));
        Assert.Empty(Directory.GetFiles(folder.Path, "*.new"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{ \"a\": { \"Int\": 1 }, \"b\"")]
    [InlineData("{ \"a\": { \"Int\": \"many\" } }")]
    public void A_damaged_file_is_kept_aside_and_the_app_starts_empty(string content)
    {
        File.WriteAllText(folder["preferences.json"], content);
        using var log = new LogRecorder();

        Assert.False(Preferences.Has("a"));
        Assert.Contains("kept aside", log.Lines.Single());
        Preferences.SetInt("a", 5);
        Restart();

        Assert.Equal(5, Preferences.GetInt("a"));
        Assert.Equal(content, File.ReadAllText(Directory.GetFiles(folder.Path, "*damaged*").Single()));
    }

    [Theory]
    [InlineData("gone", true)]
    [InlineData("rubbish", true)]
    [InlineData("rubbish", false)]
    public void A_copy_takes_the_place_of_a_damaged_file_once(string damage, bool hasCopy)
    {
        Assert.Null(Preferences.Repair);
        Preferences.SetInt("apples", 5);
        Restart();
        File.WriteAllText(folder["preferences.json"], damage);
        if (damage is "gone") File.Delete(folder["preferences.json"]);
        if (!hasCopy) File.WriteAllText(folder["preferences.json.copy"], damage);

        Assert.Equal(hasCopy ? 5 : 0, Preferences.GetInt("apples"));
        Assert.Equal(hasCopy, Preferences.Repair!.CopyOf is not null);
        Preferences.Reload();
        Assert.Equal((hasCopy ? 5 : 0, null), (Preferences.GetInt("apples"), Preferences.Repair));
    }

    [Fact]
    public void Reading_allocates_nothing()
    {
        Preferences.SetInt("a", 1);
        Preferences.SetText("b", "x");
        Read();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Read();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static void Read()
        {
            for (var i = 0; i < 100; i++)
                _ = (Preferences.GetInt("a"), Preferences.GetFloat("a"), Preferences.GetText("b"), Preferences.Has("c"));
        }
    }
}
