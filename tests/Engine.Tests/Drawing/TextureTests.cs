using System.Text;
using static Engine.Tests.Pixels;

namespace Engine.Tests;

public class TextureTests
{
    [Fact]
    public async Task Pictures_are_read_and_written_on_any_thread()
    {
        var file = Stripes(6, 4, Red, Blue).ToPng();
        var read = await Task.Run(() => Texture.Decode(file, "flag"), TestContext.Current.CancellationToken);

        Assert.Equal(("flag", new Vector2(6, 4), "RRRBBB"), (read!.Name, read.Size, read.Row(1)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("no picture")]
    [InlineData("<svg")]
    [InlineData("<html/>")]
    public void What_is_no_picture_is_answered_by_none(string content)
    {
        var file = Encoding.UTF8.GetBytes(content);
        Assert.Null(Texture.Decode(file));
        Assert.Null(Texture.Decode(new MemoryStream(file)));
    }
}
