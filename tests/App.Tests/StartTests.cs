using Pelmora.Boot;

namespace Pelmora.Tests;

public sealed class StartTests : IDisposable
{
    const double Frame = 1.0 / 60;

    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;

    public StartTests() => Log.KeepOn = true;

    [Fact]
    public void A_new_player_reads_the_terms_and_plays_and_finds_the_dashboard_the_next_time()
    {
        using (var app = Start())
        {
            app.Until(() => Scenes.Active.Name == "loading" && Scenes.FindByName("I agree") is not null, Frame);
            app.Run(3);
            Assert.Equal("loading", Scenes.Active.Name);

            app.ClickOn(Scenes.FindByName("I agree")!);
            app.Until(() => Scenes.All is [{ Name: "game" }], Frame);

            Assert.Null(Scenes.FindByName("I agree"));
            Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
        }
        LocalBackEnd.Stop();

        using (var app = Start())
        {
            app.Until(() => Scenes.All is [{ Name: "dashboard" }], Frame);

            Assert.Null(Scenes.FindByName("I agree"));
            Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
        }
    }

    public void Dispose()
    {
        Log.KeepOn = false;
        LocalBackEnd.Stop();
        Directory.Delete(folder, recursive: true);
    }

    Headless Start()
    {
        var app = new Headless(storage: folder);
        AppScenes.AddAll();
        Scenes.Load(AppScenes.First);
        return app;
    }
}
