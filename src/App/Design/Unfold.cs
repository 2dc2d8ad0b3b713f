namespace Pelmora.Design;

/// <summary>
/// Takes room in a row or column as long as anything in it is shown. The room opens and closes in a movement, so that the others
/// glide aside and nothing jumps.
/// </summary>
sealed class Unfold : LayoutElement
{
    const float Seconds = 0.35f;
    float part;
    bool isNew;

    /// <summary>The room between the elements of the row or column, which comes and goes with this one.</summary>
    public float Spacing { get; init; }

    /// <summary>The height that it takes in a column.</summary>
    public float? Height { get; init; }

    /// <summary>The width that it takes in a row; without one it gets a share, as the others do.</summary>
    public float? Width { get; init; }

    protected override void Created() => Open(0);

    protected override void Enabled() => isNew = true;

    protected override void Step()
    {
        var goal = HasContent ? 1 : 0;
        if (isNew) Open(goal); // What has changed while nobody saw it doesn't move any more.
        isNew = false;
        if (part != goal) Open(Math.Clamp(part + (goal - part > 0 ? 1 : -1) * Time.RealDelta / Seconds, 0, 1));
    }

    bool HasContent
    {
        get
        {
            for (var i = 0; i < Object.Children.Count; i++)
            {
                if (Object.Children[i].Active) return true;
            }
            return false;
        }
    }

    void Open(float next)
    {
        part = next;
        var open = Ease.InOutQuad(part);
        Ignored = part == 0;
        var gap = -Spacing * (1 - open);
        if (Height is { } height) MinHeight = PreferredHeight = gap + height * open;
        else MinWidth = PreferredWidth = gap + (Width ?? 0) * open;
        if (Height is null && Width is null) FlexibleWidth = MathF.Max(open, 0.001f);
        (Object.Alpha, Object.LocalScale) = (MathF.Max(2 * part - 1, 0), new(0.8f + 0.2f * open)); // What has no room yet isn't seen.
    }
}
