namespace TovraSDK;

/// <summary>Scales an element so that it lies in the middle of its parent, as large as fits.</summary>
public sealed class ScaleToFitInsideParent : Component
{
    Vector2 fitted;

    public float minScale { get; init; }
    public float maxScale { get; init; } = 1000;

    /// <summary>Fits the element anew, such as after a change of its content.</summary>
    public void SetDirty() => UpdateRect();

    /// <inheritdoc cref="SetDirty"/>
    public void UpdateRect()
    {
        if (!IsRunning || !IsValid) return;
        var room = fitted = Room;
        var (width, height) = (Layout.Preferred(Object, Axis.Horizontal), Layout.Preferred(Object, Axis.Vertical));
        var scale = room.X / width;
        if (float.IsNaN(scale) || room.Y < height * scale || width == 0) scale = height > 0 ? room.Y / height : 0;
        Object.LocalScale = new(Math.Clamp(scale, minScale, maxScale));
        var area = Object.Area!;
        (area.Pivot, area.Position) = (new(0.5f), Vector2.Zero);
        var size = area.Size;
        area.AnchorMin = area.AnchorMax = new(0.5f);
        area.Size = size;
    }

    protected override void Enabled() => UpdateRect();

    protected override void Started() => Active &= IsValid;

    protected override void Resized() => UpdateRect();

    protected override void ParentChanged() => UpdateRect();

    protected override void LateStep()
    {
        if (fitted != Room) UpdateRect();
    }

    Vector2 Room => Object.Parent?.Area?.Size ?? default;

    // The topmost canvas fits itself to the picture.
    bool IsValid => Object.Area is not null && (Object.Parent is null || Get<Canvas>() is not { IsInWorld: false } canvas || canvas.Root != canvas);
}
