namespace Pelmora.Design;

/// <summary>
/// Lets a popup shrink and fade away whenever it is closed, destroyed or gone with its scene. That is a mere picture: nobody waits
/// for it, and presses go through. A popup that comes meanwhile takes over the shade.
/// </summary>
/// <remarks>It must be the first component: that one hears first that the popup goes, while all the rest is still to be seen.</remarks>
sealed class PopOut : Component
{
    const float Seconds = 0.12f, ShadeSeconds = 0.22f, Smallest = 0.84f;

    static (SceneObject? Ground, BoxStyle? Box) last;

    static PopOut() => App.OnReset(() => last = default);

    /// <summary>What shrinks; all else of the popup only fades.</summary>
    public required SceneObject Panel { get; init; }

    bool HasOnlyPanel => Object.Children.All(child => child == Panel || child.Get<Shield>() is not null);

    /// <summary>How much of its shade a popup that comes finds there already, from the one that leaves.</summary>
    public static float TakeShade(SceneObject popup)
    {
        if (last.Ground.Alive() is not { Active: true } ground || last.Box != popup.Get<Image>()?.Box) return 0;
        ground.Active = false;
        return ground.Alpha;
    }

    protected override void Disabled()
    {
        if (!App.Running || Object.AlphaInScene <= 0) return;
        var alpha = Panel.Alpha;
        var panel = Picture(Panel);
        Panel.Alpha = 0;
        var ground = HasOnlyPanel && Get<Image>() is { Sprite: null } shade ? Copy(shade) : Picture(Object);
        Panel.Alpha = alpha;
        var canvas = Object.GetInParents<Canvas>(inactiveToo: true)!.GetSortingCanvasAncestor();
        var whole = Scenes.Kept.Add(new("Popup that leaves") { Layer = canvas.Object.Layer, Components = [new Canvas { Order = canvas.Order, FillsWindow = true }], Children = [ground, panel] });
        panel.ScaleTo(Smallest, Seconds, Ease.InQuad).At(0, panel.FadeTo(0, Seconds)).InRealTime().Play();
        ground.FadeTo(0, ShadeSeconds, Ease.InCubic).Then(() => whole.Destroy()).InRealTime().Play();
        last = (ground, Get<Image>()?.Box);
    }

    // A mere shade needs no picture as large as the window.
    SceneObject Copy(Image shade) => new("Shade")
    {
        Area = Area.Fill(), Components = [new Image { Box = shade.Box, Color = shade.Color.WithAlpha(shade.Color.A * Object.AlphaInScene), TakesPointer = false }],
    };

    /// <summary>A picture of an element, as large as the screen, that shrinks towards the panel.</summary>
    SceneObject Picture(SceneObject element) => new("Picture")
    {
        Area = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Extra = default, Pivot = Canvas.ToPicture(Panel, Panel.Area!.Bounds.Center) / Screen.Size },
        Components = [new Afterimage(element)],
    };
}
