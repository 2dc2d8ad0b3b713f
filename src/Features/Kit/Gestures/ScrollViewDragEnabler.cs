namespace TovraSDK;

/// <summary>Lets a scroll view move only along the sides on which there is more than is seen.</summary>
public sealed class ScrollViewDragEnabler : Component
{
    public required ScrollView scrollRect { get; init; }
    public bool affectHorizontal { get; init; } = true;
    public bool affectVertical { get; init; } = true;

    protected override void Resized()
    {
        if (scrollRect.Content is not { } content) return;
        var (seen, whole) = (scrollRect.Object.Area!.Size, content.Area!.Size);
        if (affectHorizontal) scrollRect.Horizontal = seen.X < whole.X;
        if (affectVertical) scrollRect.Vertical = seen.Y < whole.Y;
    }
}
