namespace Pelmora.Bench;

/// <summary>The dashboard with many more cards than have room.</summary>
static class Scrolling
{
    const int Cards = 20, Frames = 600, Turn = 60, Speed = 3000;

    /// <summary>What most frames leave to the garbage collector while the cards glide up and down; a countdown writes a text now and then.</summary>
    public static double Bytes() => Stage.In("dashboard", stage =>
    {
        var view = Scenes.Find<ScrollView>()!;
        for (var i = 0; i < Cards; i++) view.Content!.Add(Card());
        var bytes = new List<double>(2 * Frames);
        for (var i = 0; i < 2 * Frames; i++)
        {
            if (i % Turn == 0) view.Velocity = new(0, i / Turn % 2 == 0 ? Speed : -Speed);
            var before = GC.GetAllocatedBytesForCurrentThread();
            stage.Frame();
            bytes.Add(GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return Median.Of(bytes[Frames..]);
    });

    static SceneObject Card() => new("Card")
    {
        Area = Area.Center(980, 200),
        Components = [new Image { Box = new(Color.Black) { Radius = 30 } }],
        Children = [new("Text") { Components = [new Label { Text = "One of many" }] }],
    };
}
