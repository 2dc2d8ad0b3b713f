namespace Pelmora.Tests;

public class SoundFileTests
{
    [Fact]
    public void Every_sound_file_can_be_played()
    {
        var files = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", "sound"));
        Assert.NotEmpty(files);
        Assert.All(files, file => Assert.InRange(Assets.Sound("sound/" + Path.GetFileName(file)).Length, 0.03f, 3));
    }
}
