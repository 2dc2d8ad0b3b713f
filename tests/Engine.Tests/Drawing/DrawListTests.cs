using static Engine.Tests.Pixels;

namespace Engine.Tests;

public class DrawListTests
{
    static readonly Sprite Dot = new(Stripes(2, 2, Color.White)) { PixelsPerUnit = 1 };

    static SceneObject Spot(string name, int layer = 0, int order = 0, float depth = 0) => new(name)
    {
        Layer = layer, LocalDepth = depth, Components = [new SpriteRenderer { Sprite = Dot, Order = order }],
    };

    static SceneObject Eye() => new("Eye") { LocalDepth = -10, Components = [new Camera { Size = 5, Near = 0.3f, Far = 50, Background = Blue }] };

    static string Names => string.Join(' ', Enumerable.Range(0, DrawList.Count).Select(i => DrawList.At(i).Object.Name));

    static Color Middle(Headless app) => app.Picture().At(50, 50);

    static void Show(Headless app, params SceneObject[] roots)
    {
        Scenes.Add(new("test", () => roots));
        app.Load("test");
    }

    [Fact]
    public void The_order_goes_by_overlay_layer_order_depth_and_the_tree()
    {
        using var app = new Headless(width: 100, height: 100);
        var first = Spot("first");
        Show(app,
            new("Sheet") { Components = [new Overlay()], Children = [Spot("on it", layer: -5)] },
            Spot("high layer", layer: 1), Spot("high order", order: 1), Spot("far", depth: 9), first, Spot("second"), Spot("near", depth: -1));
        Assert.Equal("far first second near high order high layer on it Sheet", Names);

        first.Place = 99;
        first.Get<SpriteRenderer>()!.Order = 1;
        Spot("new").SetParent(first, keepWorld: false);
        first.Add(new Overlay());
        Assert.Equal("far second near high order high layer on it Sheet first new first", Names);
    }

    [Theory]
    [InlineData(0, 1, true, true)]
    [InlineData(-9.7f, 1, true, true)]
    [InlineData(-9.8f, 1, true, false)]
    [InlineData(-100, 1, true, false)]
    [InlineData(41, 1, true, false)]
    [InlineData(0, 0, true, false)]
    [InlineData(0, 1, false, false)]
    public void Only_what_the_camera_sees_is_painted(float depth, float alpha, bool active, bool seen)
    {
        using var app = new Headless(width: 100, height: 100);
        Show(app, Eye(), new("Parent") { LocalDepth = depth, Alpha = alpha, Active = active, Children = [Spot("Spot")] });
        Assert.Equal(seen ? Color.White : Blue, Middle(app));
    }

    [Theory]
    [InlineData(1, true, false)]
    [InlineData(0.9f, true, true)]
    [InlineData(1, false, true)]
    public void What_an_opaque_canvas_hides_is_not_painted(float alpha, bool active, bool painted)
    {
        using var app = new Headless(width: 100, height: 100);
        Show(app, Eye(), Spot("Spot"), new("Cover") { Alpha = alpha, Active = active, Components = [new Canvas { HidesAllBelow = true }] });
        Assert.Equal(painted ? Color.White : Blue, Middle(app));
    }

    [Fact]
    public void A_renderer_that_fails_harms_no_other()
    {
        using var app = new Headless(width: 100, height: 100);
        Show(app, Eye(), new("Bad") { Components = [new Failing()] }, Spot("Spot"));
        Assert.Equal(Color.White, Middle(app));
    }

    [Fact]
    public void The_camera_leads_from_the_world_to_the_picture_and_back()
    {
        using var app = new Headless(width: 300, height: 500);
        var eye = Eye();
        Show(app, eye);
        eye.Position = new(1, 0);
        eye.Angle = 90;
        var camera = Camera.Main!;

        var screen = camera.ToScreen(new(1, 2));
        Assert.Equal((250, 250), (MathF.Round(screen.X), MathF.Round(screen.Y)));
        Assert.True(Vector2.Distance(new(1, 2), camera.ToWorld(screen)) < 0.001f);

        camera.Active = false;
        Assert.Null(Camera.Main);
    }

    [Fact]
    public void A_steady_picture_leaves_no_garbage()
    {
        using var app = new Headless(width: 100, height: 100);
        var spots = Enumerable.Range(0, 50).Select(i => Spot($"Spot {i}", order: i % 3)).ToArray();
        Show(app, [Eye(), .. spots, new("Text") { Components = [new Caption()] }]);
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(100, 100));
        var canvas = surface.Canvas;
        long Paint()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            foreach (var spot in spots) spot.LocalAngle += 1;
            DrawList.Paint(canvas, new(100, 100));
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        for (var i = 0; i < 2; i++) Paint(); // Gradients are kept when they are seen again.

        Assert.Equal(0, Paint());
    }

    sealed class Overlay : Renderer
    {
        public override bool IsOverlay => true;
        public override Rect Bounds => default;
        protected override void Paint(Painter painter) { }
    }

    sealed class Failing : Renderer
    {
        public override Rect Bounds => new(-5, -5, 10, 10);

        protected override void Paint(Painter painter)
        {
            painter.Mask(default);
            throw new InvalidOperationException("It fails.");
        }
    }

    sealed class Caption : Renderer
    {
        readonly TextBlock text = new() { Text = "Ready <b>now</b>", Size = 1, OutlineWidth = 0.1f };
        public override Rect Bounds => new(-5, -5, 10, 10);

        protected override void Paint(Painter painter)
        {
            painter.Text(text, default, Color.White);
            painter.Box(new(0, 0, 2, 1), new(Red) { FillBelow = Green, Radius = 0.3f, Outline = Blue, OutlineWidth = 0.1f }, Color.White);
            painter.Mask(new(0, 0, 1, 1), 0.2f);
            painter.Image(Dot, new(0, 0, 3, 3), Red);
            painter.Unmask();
        }
    }
}
