public sealed class CodeTests : Home
{
    const string Change = "tovrasdk-changeTovraEmail", Delete = "deleteAccount", Confirm = "handleDeleteVerification";

    string Code => Mails[^1].Code!;

    string WrongCode => Code[..5] + (Code[5] == '0' ? '1' : '0');

    [Fact]
    public async Task An_address_changes_once_the_old_and_the_new_one_agree()
    {
        var session = await SignInAsync("create", new("old@pelmora.test", "secret"));
        Assert.Equal(("tovraEmailChangeVerification", "old@pelmora.test"), await ChangeAsync("New@pelmora.test"));
        Assert.Equal(("codeWrongRetry", ""), await ChangeAsync("new@pelmora.test", WrongCode));
        Assert.Equal(("tovraEmailChangeConfirmation", "new@pelmora.test"), await ChangeAsync("new@pelmora.test", Code));
        Assert.Equal(["old@pelmora.test", "new@pelmora.test"], Mails.Select(mail => mail.To));
        Assert.Equal(("codeWrongRetry", ""), await ChangeAsync("other@pelmora.test", Code));

        // An answer that got lost is given again.
        for (var again = 0; again < 2; again++)
        {
            var reply = await CallAsync(Change, new() { ["newEmail"] = "new@pelmora.test", ["code"] = Code });
            Assert.Equal("emailChangeConfirmed", reply["action"]);
            Session = session;
            Assert.Equal("new@pelmora.test", (await SignInAsync("custom", new(Token: (string)reply["authToken"]!))).User.Email);
        }
        Session = session;
        Assert.Equal(("emailChangeConfirmed", ""), await ChangeAsync("new@pelmora.test")); // Also to whoever begins again.
        Assert.Null(await TryAsync("reload", new()));
        Assert.Equal(AuthError.NoSuchUser, await TryAsync("password", new("old@pelmora.test", "secret")));
        Assert.Null(await TryAsync("password", new("new@pelmora.test", "secret")));
    }

    [Fact]
    public async Task Some_addresses_are_refused_without_a_mail()
    {
        await SignInGuestAsync();
        Assert.Equal(("unavailable", ""), await ChangeAsync("new@pelmora.test"));
        await SignInAsync("create", new("taken@pelmora.test", "secret"));
        var session = await SignInAsync("create", new("ann@pelmora.test", "secret"));
        Assert.Equal(("emailAlreadyTaken", ""), await ChangeAsync("TAKEN@pelmora.test"));
        Assert.Equal(("invalidEmail", ""), await ChangeAsync("ann@pelmora.test\r\nBcc: all@pelmora.test"));
        Assert.Empty(Mails);

        await ChangeAsync("late@pelmora.test");
        await ChangeAsync("late@pelmora.test", Code);
        await SignInAsync("create", new("late@pelmora.test", "secret"));
        Session = session;
        Assert.Equal(("emailAlreadyTaken", ""), await ChangeAsync("late@pelmora.test", Code));
    }

    [Fact]
    public async Task A_code_is_good_for_one_thing_and_a_short_time()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await CallAsync(Delete);
        var first = Code;
        await CallAsync(Delete);
        if (first != Code) Assert.Equal("codeWrongRetry", await ConfirmAsync(first));
        Assert.Equal(("codeWrongRetry", ""), await ChangeAsync("new@pelmora.test", Code));

        Clock.Now += TimeSpan.FromMinutes(10);
        Assert.Equal("codeWrongRetry", await ConfirmAsync(Code));

        await CallAsync(Delete);
        for (var attempt = 1; attempt < 5; attempt++) Assert.Equal("codeWrongRetry", await ConfirmAsync(WrongCode));
        Assert.Equal("retriesExhausted", await ConfirmAsync(WrongCode));
        Assert.Equal("retriesExhausted", await ConfirmAsync(Code));
        Assert.Null(await TryAsync("reload", new()));
    }

    [Fact]
    public async Task Five_codes_in_ten_minutes_are_enough_for_an_account()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        for (var code = 0; code < 5; code++, Clock.Now += TimeSpan.FromMinutes(1)) await CallAsync(Delete);
        Assert.Equal("retriesExhausted", (await CallAsync(Delete))["action"]);
        Assert.Equal(("retriesExhausted", ""), await ChangeAsync("new@pelmora.test"));
        Assert.Equal(5, Mails.Count);
        Clock.Now += TimeSpan.FromMinutes(5);
        Assert.Equal("tovraEmailVerification", (await CallAsync(Delete))["action"]);
        Assert.Equal("retriesExhausted", (await CallAsync(Delete))["action"]);
        Assert.Equal("accountDeleted", await ConfirmAsync(Code)); // The last one that was sent is still good.
    }

    [Fact]
    public async Task An_account_is_deleted_after_a_code_and_a_guest_at_once()
    {
        var guest = await SignInGuestAsync();
        await CallAsync("tovrasdk-levelComplete");
        Assert.Equal("accountDeleted", (await CallAsync(Delete))["action"]);
        Assert.NotEqual(guest, await SignInGuestAsync());

        var session = await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await CallAsync("tovrasdk-levelComplete");
        var reply = await CallAsync(Delete);
        Assert.Equal(("tovraEmailVerification", "ann@pelmora.test"), (reply["action"], reply["verifyEmail"]));
        Assert.Equal("accountDeleted", await ConfirmAsync(Code));
        Assert.Equal(AuthError.TokenExpired, await TryAsync("reload", new()));
        Assert.Equal(AuthError.NoSuchUser, await TryAsync("refresh", new(RefreshToken: session.RefreshToken)));
        Assert.Equal("0", Sql($"SELECT count(*) FROM record WHERE uid = '{session.User.Uid}'"));
    }

    [Fact]
    public async Task A_mail_is_a_file_and_its_code_is_nowhere_else()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await CallAsync(Delete);
        var file = Assert.Single(Directory.GetFiles(Path.Combine(Folder, "outbox")));
        var lines = await File.ReadAllLinesAsync(file);
        Assert.Contains("To: ann@pelmora.test", lines);
        Assert.Contains("Date: Tue, 01 Jan 2030 12:00:00 +0000", lines);
        Assert.Contains("Subject: Your code: " + Code, lines);
        Assert.Equal("It confirms that you want to delete your account.", lines[Array.IndexOf(lines, "") + 1]);
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        Assert.DoesNotContain(Code, Sql("SELECT content FROM record WHERE name = 'code'"));

        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddDays(-2));
        await CallAsync(Delete);
        Assert.NotEqual(file, Assert.Single(Directory.GetFiles(Path.Combine(Folder, "outbox"))));
    }

    async Task<(object?, object?)> ChangeAsync(string email, string? code = null)
    {
        Dictionary<string, object?> data = new() { ["newEmail"] = email };
        if (code is not null) data["code"] = code;
        var reply = await CallAsync(Change, data);
        return (reply["action"], reply["verifyEmail"]);
    }

    async Task<object?> ConfirmAsync(string code) => (await CallAsync(Confirm, new() { ["code"] = code }))["action"];
}
