using System.Net;
using System.Net.Sockets;

namespace Pelmora.Tests;

public sealed class StartTests : IDisposable
{
    const double Frame = 1.0 / 60;
    const string OtherBackEnd = "PELMORA_SERVER";

    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;

    static AlertPanel? Alert => Scenes.Find<AlertPanel>() is { alertPanelObject.ActiveInScene: true } panel ? panel : null;

    [Fact]
    public void A_new_player_reads_the_terms_and_plays_and_finds_the_dashboard_the_next_time()
    {
        using (var app = Start())
        {
            app.Until(() => Scenes.Active.Name == "loading" && Scenes.FindByName("I agree") is not null, Frame);
            app.Run(3);
            Assert.Equal("loading", Scenes.Active.Name);
            // Nothing moves while the player reads, or the whole screen would be painted all that time.
            static Vector2[] Places() => [.. Scenes.FindAll<Image>().Select(image => image.Object.Position)];
            var places = Places();
            app.Run(1);
            Assert.Equal(places, Places());

            app.Resize(1200, 430);
            app.Step(2);
            Assert.DoesNotContain(Scenes.FindAll<Image>(), image => image.Object.Name == "Cloud" && Screen.Window.Contains(Canvas.ToPicture(image.Object, default)));

            app.ClickOn(Scenes.FindByName("I agree")!);
            app.Until(() => Scenes.All is [{ Name: "game" }], Frame);

            Assert.Null(Scenes.FindByName("I agree"));
            Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
        }

        using (var app = Start())
        {
            app.Until(() => Scenes.All is [{ Name: "dashboard" }], Frame);

            Assert.Null(Scenes.FindByName("I agree"));
            Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
        }

        using (var app = Start())
        {
            Device.LaunchExtras = new Dictionary<string, string> { ["push.message_id"] = "1", ["action"] = "openStreakWindow" };
            app.Until(() => Scenes.Find<StreakWindow>() is not null, Frame);
        }
    }

    [Fact]
    public void Without_a_back_end_the_player_is_told_and_the_next_start_works()
    {
        Environment.SetEnvironmentVariable(OtherBackEnd, "http://127.0.0.1:9");
        using (var app = Start())
        {
            List<string> told = [];
            while (!app.Lines.Any(line => line.Text == "Exiting game"))
            {
                app.Until(() => Alert is not null, frame: 0.05);
                if (told.Count == 0) Assert.InRange(Time.SinceStart, 0, 12);
                told.Add(Alert!.titleText.Text);
                app.Run(1);
                app.ClickOn((Alert.negativeButton.Object.Active ? Alert.negativeButton : Alert.positiveButton).Object); // Whoever can leave does.
            }
            Assert.Equal(["Network Status", "Connection Error"], told.Distinct());
        }

        Environment.SetEnvironmentVariable(OtherBackEnd, null);
        using (var app = Start()) app.Until(() => Scenes.FindByName("I agree") is not null, Frame);
    }

    [Fact]
    public void A_back_end_that_never_answers_is_no_silent_wait()
    {
        using var deaf = new TcpListener(IPAddress.Loopback, 0);
        deaf.Start();
        Environment.SetEnvironmentVariable(OtherBackEnd, $"http://{deaf.LocalEndpoint}");
        using var app = Start();
        Headless.AwaitsAnswers = false;
        app.Until(() => Alert is not null, frame: 0.05);
        Assert.Equal("Connection Error", Alert!.titleText.Text);
        Assert.InRange(Time.SinceStart, 0, 22);
        Assert.True(Scenes.FindByName("Long wait")!.Alpha > 0);
    }

    [Theory]
    [InlineData(true, "Points restored")]
    [InlineData(false, "Points lost")]
    public void The_player_is_told_once_when_the_points_were_damaged(bool hasCopy, string title)
    {
        var database = Path.Combine(folder, "family", "server", "rewards.db");
        using (var app = Start()) app.Until(() => File.Exists(database + ".copy"), Frame);
        File.WriteAllText(database, "rubbish");
        if (!hasCopy) File.Delete(database + ".copy");

        using (var app = Start()) app.Until(() => Alert?.titleText.Text == title, Frame);
        using (var app = Start())
        {
            app.Until(() => Scenes.FindByName("I agree") is not null, Frame);
            Assert.Null(Scenes.Find<AlertPanel>());
        }
    }

    [Fact]
    public void The_player_is_told_when_the_apples_were_damaged()
    {
        using (Start()) GameManager.Apple = 7;
        File.WriteAllText(Path.Combine(folder, "preferences.json"), "rubbish");
        using var app = Start();
        app.Until(() => Alert?.titleText.Text == "Apples and knives restored", Frame);
        Assert.Equal(7, GameManager.Apple);
    }

    [Fact]
    public void On_a_full_disk_the_player_is_told_and_finds_the_dashboard()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a file that is always full.");
        using (var app = Start())
        {
            app.Until(() => Scenes.Active.Name == "loading" && Scenes.FindByName("I agree") is not null, Frame);
            TermsAgreement.Instance.OnTermsAgreedButtonPressed();
            app.Until(() => Scenes.All is [{ Name: "game" }], Frame);
        }
        foreach (var file in (string[])[$"notifications.json.{Environment.ProcessId}.new", "family/server/events.jsonl"])
        {
            File.Delete(Path.Combine(folder, file));
            File.CreateSymbolicLink(Path.Combine(folder, file), "/dev/full");
        }

        using (var app = Start())
        {
            app.Until(() => Scenes.All is [{ Name: "dashboard" }], Frame);
            app.Until(() => Alert?.titleText.Text == "The disk is full", Frame);
            Assert.Contains(app.Lines, line => line.Text.StartsWith("notifications.json could not be saved"));
        }
    }

    [Fact]
    public void A_player_whose_points_may_only_be_read_is_told()
    {
        var database = Path.Combine(folder, "family", "server", "rewards.db");
        using (var app = Start()) app.Until(() => File.Exists(database + ".copy"), Frame);
        using (var file = File.OpenWrite(database))
        {
            file.Position = 18;
            file.WriteByte(3); // SQLite only reads what says that a later version has written it.
        }

        using (var app = Start())
        {
            app.Until(() => Scenes.FindByName("I agree") is not null, Frame);
            TermsAgreement.Instance.OnTermsAgreedButtonPressed();
            app.Until(() => Alert?.titleText.Text == "Nothing can be saved", Frame);
        }
    }

    [Fact]
    public void Whose_points_are_saved_is_not_alarmed_when_their_copy_fails()
    {
        var copy = Path.Combine(folder, "family", "server", "rewards.db.copy");
        using (var app = Start()) app.Until(() => File.Exists(copy), Frame);
        File.Delete(copy);
        Directory.CreateDirectory(copy + ".new"); // In its way, as another program may be that has just opened it.

        using (var app = Start())
        {
            app.Until(() => app.Lines.Any(line => line.Text.Contains(copy + ".new")), Frame);
            app.Run(1);
            Assert.Null(Alert);
        }
    }

    [Fact]
    public void A_mail_comes_as_a_banner_that_copies_its_code()
    {
        using var app = Start();
        app.Until(() => Scenes.FindByName("I agree") is not null, Frame);
        app.Run(3);
        app.ClickOn(Scenes.FindByName("I agree")!);
        app.Until(() => CloudManager.IsReady(), Frame);
        app.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@pelmora.test", "secret"), Frame);
        app.End(CloudFunctions.CallHttpsFunctionAsync("deleteAccount"), Frame);
        app.Until(() => Scenes.Find<Banner>() is not null, Frame);
        var title = Scenes.Find<Banner>()!.Title.Text;
        Scenes.Find<Banner>()!.Press(); // It isn't seen: the game is played.
        Assert.Matches("^[0-9]{6}$", Clipboard.Text);
        Assert.Equal("Your code: " + Clipboard.Text, title);
        Assert.DoesNotContain(app.Lines, line => line.Text.Contains(Clipboard.Text));
    }

    [Theory]
    [InlineData("boot")]
    [InlineData("splash")]
    [InlineData("loading")]
    [InlineData("game")]
    public void It_can_be_closed_at_any_moment(string scene)
    {
        var app = Start();
        app.Until(() => Scenes.Active.Name == scene || Ask(), Frame);
        app.Dispose();
        Assert.Equal("", string.Join('\n', app.Lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text)));

        static bool Ask()
        {
            if (TermsAgreement.IsCreated && Scenes.Active.Name == "loading") TermsAgreement.Instance.OnTermsAgreedButtonPressed();
            return false;
        }
    }

    public void Dispose()
    {
        Environment.SetEnvironmentVariable(OtherBackEnd, null);
        Folders.Remove(folder);
    }

    Headless Start()
    {
        var app = new Headless(storage: folder);
        AppScenes.AddAll();
        Scenes.Load(AppScenes.First);
        return app;
    }
}
