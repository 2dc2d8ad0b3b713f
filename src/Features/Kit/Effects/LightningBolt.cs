namespace TovraSDK;

/// <summary>A flash of lightning that flickers between another object and this one.</summary>
public sealed class LightningBolt : Graphic
{
    const double Flicker = 0.05;

    readonly float[] bends = new float[9];
    double next;

    /// <summary>Makes a bolt that lets the pointer pass.</summary>
    public LightningBolt() => TakesPointer = false;

    /// <summary>Where the bolt comes from; without it there is none.</summary>
    public SceneObject? StartObject { get => field.Alive(); set; }

    /// <summary>The thickness of the bolt.</summary>
    public float Width { get; init; } = 5;

    /// <summary>How far the bolt strays from the straight way.</summary>
    public float Sway { get; init; } = 14;

    /// <summary>The colour of the light around the bolt.</summary>
    public Color Glow { get; init; } = new(0.42f, 0.78f, 1);

    protected override void Step()
    {
        if (Time.RealNow < next) return;
        next = Time.RealNow + Flicker;
        for (var i = 1; i < bends.Length - 1; i++) bends[i] = Chance.Float(-Sway, Sway);
    }

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        if (StartObject is not { } start) return;
        var (from, to, world) = (Object.ToLocal(start.Position), area.Center, painter.World);
        Strike(painter, from, to, world, Width * 2.4f, Glow * color);
        Strike(painter, from, to, world, Width, color);
        painter.World = world;
    }

    void Strike(Painter painter, Vector2 from, Vector2 to, in Matrix3x2 world, float width, Color color)
    {
        var step = (to - from) / (bends.Length - 1);
        if (step == default) return;
        var aside = Vector2.Normalize(new(-step.Y, step.X));
        for (var i = 1; i < bends.Length; i++)
        {
            var begin = from + step * (i - 1) + aside * bends[i - 1];
            var way = step + aside * (bends[i] - bends[i - 1]);
            var length = way.Length();
            var (x, y) = (way.X / length, way.Y / length);
            painter.World = new Matrix3x2(x, y, -y, x, begin.X, begin.Y) * world;
            painter.Box(new(-width / 2, -width / 2, length + width, width), new(color) { Radius = width / 2 }, Color.White);
        }
    }
}
