namespace Pelmora.Engine;

/// <summary>
/// A part of the interface that is drawn as one thing: its object and all below it, later siblings above earlier ones.
/// The topmost canvas fills the picture and counts in its own units; what lies below it needs no scale for any window.
/// </summary>
public sealed partial class Canvas : Renderer
{
    /// <summary>The picture for which the interface is made; a window of another shape has more room on one side.</summary>
    public static readonly Vector2 Reference = new(1080, 1920);

    /// <summary>
    /// Which side of the picture keeps its length in units: 0 the width, 1 the height, between them a mixture.
    /// None takes the side that leaves room for the whole reference picture.
    /// </summary>
    public float? Match
    {
        get;
        set
        {
            field = value is { } match ? Math.Clamp(match, 0, 1) : null;
            Fit();
        }
    }

    /// <summary>
    /// Whether the canvas lies in the world before the camera, among sprites and effects; otherwise above all that the camera sees.
    /// </summary>
    public bool IsInWorld
    {
        get;
        set
        {
            field = value;
            Ordering.Change();
            Fit();
        }
    }

    /// <summary>
    /// Whether something opaque on the canvas fills the picture; then nothing below is painted, unless the canvas is transparent.
    /// </summary>
    public bool HidesAllBelow { get; set; }

    /// <summary>
    /// Whether all on the canvas is also seen beside the picture in a wide window; otherwise only grounds as wide as the picture go on
    /// there, up to the window's edges.
    /// </summary>
    public bool FillsWindow { get; set; }

    /// <summary>The topmost canvas above this one, or this one itself.</summary>
    public Canvas Root => Above?.Root ?? this;

    /// <inheritdoc/>
    public override bool IsOverlay => !Root.IsInWorld;

    /// <inheritdoc/>
    public override Rect Bounds => Root.Object.Area!.Bounds.Transform(Root.Object.World);

    Canvas? Above => Object.Parent?.GetInParents<Canvas>(inactiveToo: true);

    internal override void Attached() => Object.BecomeElement();

    /// <inheritdoc/>
    protected override void Enabled() => Fit();

    /// <inheritdoc/>
    protected override void LateStep() => Fit();

    void Fit()
    {
        if (!IsRunning || Above is not null) return;
        var picture = Screen.Size;
        var scale = picture / Reference;
        var unit = Match is { } match ? MathF.Pow(scale.X, 1 - match) * MathF.Pow(scale.Y, match) : MathF.Min(scale.X, scale.Y);
        Object.Area!.Size = picture / unit;
        if (!IsInWorld) Place(picture / 2, 0, unit);
        else if (Camera.Main is { } camera) Place(camera.Object.Position, camera.Object.Angle, unit * 2 * camera.Size / picture.Y);
    }

    void Place(Vector2 middle, float angle, float scale) =>
        (Object.Scale, Object.Angle, Object.Position) = (new(scale), angle, middle);
}
