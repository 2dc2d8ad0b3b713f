namespace TovraSDK;

/// <summary>Lets a scroll view beside it take a flick that was over after a single step: the release counts as another one.</summary>
public sealed class FastDragFixer : Component, IDrag
{
    ScrollView scrollView = null!;
    int steps;

    public void BeginDrag(Pointer pointer) => steps = 0;

    public void Drag(Pointer pointer) => steps++;

    public void EndDrag(Pointer pointer)
    {
        if (steps == 1) scrollView.Drag(pointer);
    }

    protected override void Created() => scrollView = Get<ScrollView>() ?? throw new InvalidOperationException($"{Object.Name} has no scroll view.");
}
