namespace TovraSDK;

/// <summary>Lays a soft shadow below the graphic beside it: copies that lie further and further off.</summary>
public sealed class DropShadow : Component
{
    const float Percent = 0.01f;
    Graphic? graphic;

    /// <summary>The shadow's colour, in which all copies together appear.</summary>
    public Color effectColor { get; set => Set(ref field, value); } = Color.Black.WithAlpha(0.5f);

    /// <summary>Where the shadow falls, and how far.</summary>
    public Vector2 EffectDistance { get; set => Set(ref field, value); } = new(1, -1);

    /// <summary>How many copies make the shadow.</summary>
    public int Iterations { get; set => Set(ref field, value); } = 5;

    /// <summary>By how many per cent the shadow grows up to its farthest copy.</summary>
    public Vector2 ShadowSpread { get; set => Set(ref field, value); } = Vector2.One;

    /// <summary>The copies, the nearest first.</summary>
    public GraphicCopy[] DropShadowEffect()
    {
        var copies = new GraphicCopy[Math.Max(Iterations, 0)];
        // Colours are counted in 255 steps, of which each copy gets its whole share.
        var alpha = MathF.Truncate(MathF.Round(Math.Clamp(effectColor.A, 0, 1) * 255) / Iterations) / 255;
        for (var i = 0; i < copies.Length; i++)
        {
            var part = (float)i / Iterations;
            copies[i] = new(effectColor.WithAlpha(alpha), EffectDistance * part, Vector2.One + ShadowSpread * (part * Percent));
        }
        return copies;
    }

    protected override void Enabled()
    {
        graphic = Get<Graphic>();
        graphic?.Copies = DropShadowEffect();
    }

    protected override void Disabled() => graphic?.Copies = [];

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsRunning) graphic?.Copies = DropShadowEffect();
    }
}
