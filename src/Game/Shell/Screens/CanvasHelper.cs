namespace Velkard;

/// <summary>Lets the canvas beside it keep its width on narrow screens and its height on wide ones.</summary>
public sealed class CanvasHelper : Component
{
    Canvas canvas = null!;

    /// <summary>The width, for a height of 1, up to which a screen is narrow.</summary>
    public float minAspect { get; set; } = 0.5f;

    /// <summary>The width, for a height of 1, from which on a screen is wide.</summary>
    public float maxAspect { get; set; } = 0.75f;

    /// <summary>The canvas's <see cref="Canvas.Match"/> on narrow screens.</summary>
    public float minMatch { get; set; }

    /// <summary>The canvas's <see cref="Canvas.Match"/> on wide screens.</summary>
    public float maxMatch { get; set; } = 1;

    protected override void Started() => canvas = Get<Canvas>()!;

    protected override void Step()
    {
        var aspect = Screen.Size.X / Screen.Size.Y;
        canvas.Match = float.Lerp(minMatch, maxMatch, Math.Clamp((aspect - minAspect) / (maxAspect - minAspect), 0, 1));
    }
}
