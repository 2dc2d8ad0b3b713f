using SkiaSharp;

namespace Engine.Tests;

public class MemoryHostTests
{
    [Fact]
    public void Input_is_reported_once_and_in_order()
    {
        using var host = new MemoryHost();
        List<InputEvent> events = [new(InputKind.Quit)];
        host.Send(new(InputKind.PointerDown) { Position = new(3, 4) });
        host.Send(new(InputKind.Text) { Text = "é" });

        host.Poll(events);
        Assert.Equal([new(InputKind.PointerDown) { Position = new(3, 4) }, new(InputKind.Text) { Text = "é" }], events);

        host.Poll(events);
        Assert.Empty(events);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_snapshot_is_the_last_frame_at_the_present_size(bool paintsEveryFrame)
    {
        using var host = new MemoryHost(10, 20) { PaintsEveryFrame = paintsEveryFrame };
        host.Present(canvas => canvas.Clear(SKColors.Red));
        host.Resize(30, 40);
        host.Present(canvas =>
        {
            canvas.Translate(5, 5);
            canvas.DrawRect(0, 0, 10, 10, new() { Color = SKColors.Lime });
        });
        using var image = host.Snapshot();
        using var pixels = SKBitmap.FromImage(image);

        Assert.Equal((30, 40), (pixels.Width, pixels.Height));
        Assert.Equal((SKColors.Black, SKColors.Lime, SKColors.Black), (pixels.GetPixel(0, 0), pixels.GetPixel(5, 5), pixels.GetPixel(20, 20)));
    }

    [Fact]
    public void A_frame_that_failed_halfway_leaves_no_trace_in_the_next()
    {
        using var host = new MemoryHost(10, 10) { PaintsEveryFrame = true };
        Assert.Throws<InvalidOperationException>(() => host.Present(canvas =>
        {
            canvas.ClipRect(new(0, 0, 1, 1));
            throw new InvalidOperationException();
        }));
        host.Present(canvas => canvas.Clear(SKColors.Red));
        using var image = host.Snapshot();
        using var pixels = SKBitmap.FromImage(image);

        Assert.Equal(SKColors.Red, pixels.GetPixel(9, 9));
    }
}
