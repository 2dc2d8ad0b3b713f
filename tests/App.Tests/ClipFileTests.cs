namespace Pelmora.Tests;

public class ClipFileTests
{
    [Fact]
    public void Every_clip_plays_for_two_to_four_seconds()
    {
        var files = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", "promotion"), "*.json");
        Assert.Equal(3, files.Length);
        using var app = new Headless();
        var ends = new List<double>();
        foreach (var file in files)
        {
            var player = new MoviePlayer { Source = file, Ended = new(_ => ends.Add(Time.Now)) };
            Scenes.Kept.Add(new SceneObject("Player") { Components = [player] });
            player.Prepare();
            app.Until(() => player.IsPrepared);
            player.Play();
        }
        app.Run(4);
        Assert.Equal(3, ends.Count);
        Assert.All(ends, end => Assert.InRange(end, 2, 4));
    }
}
