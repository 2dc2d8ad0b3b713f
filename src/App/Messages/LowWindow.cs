namespace Pelmora.Messages;

/// <summary>Makes the window around it only as high as a single message needs, for as long as it is shown itself.</summary>
sealed class LowWindow : Component
{
    const float Height = 1180;

    float full;

    protected override void Enabled()
    {
        full = Window.Extra.Y;
        Set(0.5f, 0.5f, Height);
    }

    protected override void Disabled() => Set(0, 1, full);

    Area Window => Object.Parent!.Area!;

    void Set(float bottom, float top, float extra)
    {
        var window = Window;
        (window.AnchorMin, window.AnchorMax) = (window.AnchorMin with { Y = bottom }, window.AnchorMax with { Y = top });
        window.Extra = window.Extra with { Y = extra };
    }
}
