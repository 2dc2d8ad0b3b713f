using System.Diagnostics;
using System.Text;

public sealed class StorageTests : Home
{
    [Fact]
    public async Task A_restart_keeps_everything()
    {
        await SignInAsync("create", new("kept@pelmora.test", "secret"));
        await CallAsync("tovrasdk-levelComplete");
        await StopAsync();
        await InitializeAsync();
        Assert.Equal(Bar, (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"]);
        await SignInAsync("password", new("kept@pelmora.test", "secret"));
    }

    [Fact]
    public async Task Two_back_ends_share_a_folder()
    {
        await SignInGuestAsync();
        var first = Address;
        await using var second = await Backend.StartAsync(new(Folder) { Clock = Clock });
        var levels = Enumerable.Range(0, 8).Select(level =>
        {
            Address = level % 2 == 0 ? first : second.Address;
            return CallAsync("tovrasdk-levelComplete");
        });
        await Task.WhenAll(levels);
        Assert.Equal(8 * Bar, (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"]);
    }

    [Fact]
    public async Task A_killed_process_loses_no_point_that_it_has_told()
    {
        await StopAsync();
        for (var round = 0; round < 3; round++)
        {
            Envelope["tovradeviceguid"] = $"killed-{round}";
            var told = 0L;
            var process = await StartProcessAsync();
            await SignInGuestAsync();
            var killing = Task.Delay(Random.Shared.Next(30)).ContinueWith(_ => process.Kill());
            try
            {
                while (true) told = (long)(await CallAsync("tovrasdk-levelComplete"))["tovraPoints"]!;
            }
            catch (HttpRequestException)
            {
                await killing;
            }
            await StartProcessAsync();
            Assert.InRange((long)(await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"]!, told, told + Bar);
        }
    }

    [Fact]
    public async Task What_a_later_version_has_stored_survives()
    {
        await SignInGuestAsync();
        await CallAsync("tovrasdk-levelComplete");
        Sql("UPDATE record SET content = json_set(content, '$.hats', json('[{\"size\":5}]'))");
        await CallAsync("tovrasdk-levelComplete");
        Assert.Equal($"[{{\"size\":5}}] {2 * Bar}", Sql("SELECT (content ->> '$.hats') || ' ' || (content ->> '$.points') FROM record WHERE name = 'player'"));

        Sql("PRAGMA user_version = 1000");
        await StopAsync();
        await Assert.ThrowsAsync<OutdatedException>(InitializeAsync().AsTask);
        Assert.Equal("1000", Sql("PRAGMA user_version"));
    }

    [Theory]
    [InlineData("keys.json", "empty")]
    [InlineData("keys.json", "{}")]
    [InlineData("rewards.db", "gone")]
    [InlineData("rewards.db", "empty")]
    [InlineData("rewards.db", "half")]
    [InlineData("rewards.db", "zeros")]
    [InlineData("rewards.db", "rubbish")]
    [InlineData("rewards.db", "letters")]
    public async Task A_damaged_file_locks_nobody_out(string file, string damage)
    {
        await SignInGuestAsync();
        await CallAsync("tovrasdk-levelComplete");
        await StopAsync();
        File.Delete(Database + ".copy"); // It may have been made before there was a point.
        await InitializeAsync();
        await CallAsync("tovrasdk-userRewardConfig");
        await StopAsync();

        var content = File.ReadAllBytes(Path.Combine(Folder, file));
        File.WriteAllBytes(Path.Combine(Folder, file), damage switch
        {
            "empty" => [],
            "half" => content[..(content.Length / 2)],
            "zeros" => [.. content[..4096], .. new byte[content.Length - 4096]],
            "letters" => Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(content).Replace("{\"points\"", "{\"points~")),
            _ => Encoding.UTF8.GetBytes(damage),
        });
        if (damage is "gone") File.Delete(Database);
        await InitializeAsync();
        Assert.Equal(file is "rewards.db", Repair?.CopyOf is not null);
        await SignInGuestAsync();
        Assert.Equal(Bar, (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"]);
        await StopAsync();
        await InitializeAsync();
        Assert.Null(Repair);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Nothing_brings_a_deleted_account_back_or_tells_of_it(bool hasFollower)
    {
        const string Email = "erased@pelmora.test", Name = "Erasmus";
        await SignInAsync("create", new("other@pelmora.test", "secret"));
        await TryAsync("reset", new("other@pelmora.test"));
        Envelope["luid"] = await SignInGuestAsync();
        await CallAsync("tovrasdk-registerProfile", new() { ["user_name"] = "erased", ["display_name"] = Name, ["avatar_hash"] = Avatars.Named("chef")!.Hash });
        await CallAsync("tovrasdk-levelComplete");
        var uid = (await SignInAsync("create", new(Email, "secret"))).User.Uid;
        await CallAsync("tovrasdk-linkLimitedAccount", signer: "");
        for (var level = 0; level < 50; level++) await CallAsync("tovrasdk-levelComplete");
        if (hasFollower)
        {
            await SignInGuestAsync();
            await CallAsync("tovrasdk-levelComplete");
            await SignInAsync("password", new("other@pelmora.test", "secret"));
            await CallAsync("tovrasdk-linkLimitedAccount", signer: "");
            await SignInAsync("password", new(Email, "secret"));
        }
        File.WriteAllText(Database + ".damaged", Email);
        await TryAsync("reset", new(Email));
        await CallAsync("deleteAccount");
        await CallAsync("handleDeleteVerification", new() { ["code"] = Mails[^1].Code });

        Assert.Contains("To: other@", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(Folder, "outbox")))));
        foreach (var file in Directory.GetFiles(Folder))
        {
            var text = Encoding.Latin1.GetString(File.ReadAllBytes(file));
            Assert.DoesNotContain("erased", text);
            Assert.DoesNotContain(Name, text);
            Assert.DoesNotContain(uid, text);
        }
        await StopAsync();
        File.WriteAllText(Database, "rubbish");
        await InitializeAsync();
        Assert.NotNull(Repair?.CopyOf);
        Assert.Equal(AuthError.NoSuchUser, await TryAsync("password", new(Email, "secret")));
        Assert.Null(await TryAsync("password", new("other@pelmora.test", "secret")));
    }

    [Fact]
    public async Task Without_its_log_the_database_has_what_its_copy_has()
    {
        await StopAsync();
        var process = await StartProcessAsync();
        await SignInGuestAsync();
        await CallAsync("tovrasdk-levelComplete");
        var copy = Database + ".copy";
        while (!File.Exists(copy)) await Task.Delay(1, TestContext.Current.CancellationToken);
        var old = DateTime.UtcNow.AddHours(-1);
        File.SetLastWriteTimeUtc(copy, old);
        await CallAsync("tovrasdk-userRewardConfig");
        while (File.GetLastWriteTimeUtc(copy) <= old) await Task.Delay(1, TestContext.Current.CancellationToken);
        process.Kill();
        await process.WaitForExitAsync(TestContext.Current.CancellationToken);
        File.Delete(Database + "-wal");
        await InitializeAsync();
        Assert.Equal(Bar, (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"]);
    }

    [Fact]
    public async Task A_database_that_vanishes_while_it_is_in_use_takes_its_copy_not_along()
    {
        await SignInGuestAsync();
        await CallAsync("tovrasdk-levelComplete");
        await StopAsync();
        File.Delete(Database + ".copy");
        await InitializeAsync();
        await CallAsync("tovrasdk-userRewardConfig");
        await StopAsync(); // By now the copy is there.
        File.SetLastWriteTimeUtc(Database + ".copy", DateTime.UtcNow.AddHours(-1));
        if (OperatingSystem.IsWindows()) return; // There nobody can delete it.
        await InitializeAsync();
        File.Delete(Database);
        await CallAsync("tovrasdk-userRewardConfig");
        await StopAsync();
        await InitializeAsync();
        Assert.NotNull(Repair?.CopyOf);
        Assert.Equal(Bar, (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"]);
    }

    [Fact]
    public async Task A_copy_that_cant_be_made_isnt_tried_again_with_each_call()
    {
        await StopAsync();
        File.Delete(Database + ".copy");
        Directory.CreateDirectory(Database + ".copy.new"); // in the way, as a full disk would be
        await InitializeAsync();
        for (var round = 0; round < 20; round++)
        {
            await SignInGuestAsync();
            await Task.Delay(5, TestContext.Current.CancellationToken);
        }
        await StopAsync();
        Assert.Single(Failures);
        Failures.Clear();
    }

    [Fact]
    public async Task A_full_disk_is_named_and_leaves_nothing_behind()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a file that is always full.");
        await StopAsync();
        var keys = Path.Combine(Folder, "keys.json");
        File.Delete(keys);
        File.CreateSymbolicLink(keys + ".new", "/dev/full");
        Assert.True((await Assert.ThrowsAsync<DiskException>(InitializeAsync().AsTask)).IsFull);
        Assert.Empty(Directory.GetFiles(Folder, "keys*"));
        await InitializeAsync();
    }

    [Theory]
    [InlineData("lock")]
    [InlineData("rewards.db-wal")]
    public async Task A_file_that_cant_be_opened_is_named_and_not_taken_for_a_damaged_one(string file)
    {
        await SignInGuestAsync();
        await CallAsync("tovrasdk-levelComplete");
        await StopAsync();
        var path = Path.Combine(Folder, file);
        File.Delete(path);
        Directory.CreateDirectory(path); // Nobody may open a folder as a file, not even an administrator.
        Assert.False((await Assert.ThrowsAsync<DiskException>(InitializeAsync().AsTask)).IsFull);

        Directory.Delete(path);
        await InitializeAsync();
        Assert.Null(Repair);
        Assert.Equal(Bar, (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"]);
    }

    [Fact]
    public async Task What_cant_be_read_from_the_disk_is_no_failure_of_the_app()
    {
        await SignInGuestAsync();
        await CallAsync("tovrasdk-levelComplete");
        Sql("UPDATE record SET content = json_set(content, '$.points', 0.5) WHERE name = 'player'");
        Assert.Equal(FunctionError.Internal, (await TryCallAsync("tovrasdk-levelComplete")).Error?.Status);
        Assert.Contains("\"player\"", Assert.Single(Failures).Message);
        Failures.Clear();
    }

    [Fact]
    public async Task Who_quits_doesnt_wait_for_another_program_that_keeps_the_database_to_itself()
    {
        await SignInGuestAsync();
        using var other = LockDatabase();
        var call = CallAsync("tovrasdk-levelComplete");
        await Task.Delay(200, TestContext.Current.CancellationToken);
        var quitting = Stopwatch.StartNew();
        await StopAsync();
        Assert.InRange(quitting.Elapsed.TotalSeconds, 0, 10);
        await Assert.ThrowsAsync<HttpRequestException>(() => call);
    }

    [Fact]
    public async Task Without_a_good_copy_everything_begins_anew()
    {
        await SignInGuestAsync();
        await StopAsync();
        foreach (var file in new[] { Database, Database + ".copy" }) File.WriteAllText(file, "rubbish");
        await InitializeAsync();
        Assert.Equal(new(null), Repair);
        await SignInGuestAsync();
        Assert.Equal("rubbish", File.ReadAllText(Database + ".damaged"));
    }

    [Theory]
    [InlineData("address already in use")]
    [InlineData("--port many", "--port", "many")]
    [InlineData("--port 99999", "--port", "99999")]
    [InlineData("--google.com:address here", "--google.com:address", "here")]
    [InlineData("--other", "--other")]
    public async Task What_keeps_the_program_from_starting_takes_one_sentence(string reason, params string[] arguments)
    {
        var info = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Pelmora.Server"), ["--data", Folder, "--port", $"{Address.Port}", .. arguments]) { RedirectStandardError = true };
        using var second = Process.Start(info)!;
        Assert.Matches($"^[^\n]*{reason}[^\n]*\n$", await second.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken));
        await second.WaitForExitAsync(TestContext.Current.CancellationToken);
        Assert.Equal(1, second.ExitCode);
    }

    [Fact]
    public async Task Reports_are_added_line_by_line()
    {
        await PostAsync("events", "{\n\"name\": \"start\" }");
        await PostAsync("events", "[1,2]");
        Assert.Equal(["{\"name\":\"start\"}", "[1,2]"], File.ReadAllLines(Path.Combine(Folder, "events.jsonl")));
    }

    [Fact]
    public void Games_that_report_at_the_same_time_lose_no_line()
    {
        var path = Path.Combine(Folder, "shared");
        LineFile[] games = [new(path), new(path)];
        Parallel.For(0, 200, line => games[line % 2].Add(line));
        Assert.Equal(Enumerable.Range(0, 200), File.ReadLines(path).Select(int.Parse).Order());
    }

    [Fact]
    public void A_full_file_makes_room()
    {
        var path = Path.Combine(Folder, "full");
        var file = new LineFile(path, limit: 10);
        for (var line = 0; line < 100; line++) file.Add(new[] { line });
        Assert.Equal("[99]", File.ReadLines(path).Last());
        Assert.InRange(new FileInfo(path).Length + new FileInfo(path + ".old").Length, 10, 30);
    }

    [Fact]
    public async Task What_is_kept_is_for_the_user_only()
    {
        await PostAsync("push", "{}");
        if (OperatingSystem.IsWindows()) return;
        foreach (var file in Directory.GetFiles(Folder)) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        Assert.Matches("^[A-Z]{18}$", Secret);
    }
}
