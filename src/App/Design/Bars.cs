namespace Pelmora.Design;

/// <summary>Bars; some show a change: first how far something has come, then they fill.</summary>
static class Bars
{
    const float Rim = 6;

    static readonly Color gain = Color.Parse("#FFF3B8"), full = Color.Parse("#5FF0B0");

    /// <summary>A bar that is as full as its fill.</summary>
    public static SceneObject Plain(Area area, BoxStyle ground, float rim, Image fill) => new("Track")
    {
        Area = area,
        Components = [new Image { Box = ground, TakesPointer = false }],
        Children = [new("Progress") { Area = Area.Fill(rim), Components = [fill] }],
    };

    /// <summary>A bar for a number that goes up and down.</summary>
    public static SceneObject Delayed(Area area)
    {
        Image change = Paint(gain), now = Paint(Looks.Accent);
        return Track(area, new DelayedProgressBar { deltaFill = change, currentFill = now, useUnscaledTime = true }, Part("Change", change), Part("Now", now));
    }

    /// <summary>A bar for what has come nearer to a goal; there it turns green.</summary>
    public static SceneObject Delta(Area area)
    {
        Image before = Paint(Looks.Accent), now = Paint(gain), over = Paint(full), mark = Paint(Looks.Ink, fill: 1);
        return Track(area, new DeltaProgressBar
        {
            previousProgressFill = before, previousProgressColor = before.Color, updatedProgressFill = now, updatedProgressColor = now.Color,
            divider = mark, useUnscaledTime = true, deltaFillAnimation = new LegacyDeltaAnimation { fillEase = Ease.OutCubic, hesitationDuration = 0.2f, fillDuration = 0.6f },
            completedAnimation = new OverlaySolidColorAnimation
            {
                overlayFill = over, overlayInitialColor = full.WithAlpha(0), overlayColor = full, duration = 0.3f, hesitationDuration = 0, fadeStartsAfterDeltaFill = true,
            },
        }, Part("Now", now), Part("Before", before), new("Divider") { Area = Area.Center(5, area.Extra.Y), Components = [mark] }, Part("Full", over));
    }

    // The fills end straight, so that nothing shows at the corners of the upper one.
    static Image Paint(Color color, float fill = 0) => new() { Box = new(Color.White), Color = color, TakesPointer = false, Fill = fill };

    static SceneObject Part(string name, Image fill) => new(name) { Area = Area.Fill(), Components = [fill] };

    static SceneObject Track(Area area, Component bar, params SceneObject[] parts) => new("Bar")
    {
        Area = area,
        Components = [new Image { Box = Looks.Inset, TakesPointer = false }, bar],
        Children = [new("Fills") { Area = Area.Fill(Rim), Components = [new Mask { Radius = area.Extra.Y / 2 - Rim }], Children = parts }],
    };
}
