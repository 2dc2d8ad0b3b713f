namespace Pelmora.Screens;

/// <summary>Takes all presses, and blurs the picture behind what is opened over it.</summary>
static class BlurredWindow
{
    public static readonly Template<BlurredBlockingOverlay> Template = new(Build);

    static SceneObject Build()
    {
        var glass = new Glass();
        var blur = new BlurHelper { targetRenderer = glass, blurMaterial = Blur.Material, DistortionSize = 0.016f, DistortionColor = Looks.Below.WithAlpha(0.55f) };
        var knife = Icons.Icon("knife", Area.Center(190, 190));
        var turning = new Animator { RealTime = true, States = [new("Turning", knife.TurnBy(-360, 0.9f, Ease.InOutCubic).Repeat())] };
        knife.Add(turning);
        knife.Active = false;
        return new("Blurred")
        {
            Layer = Layers.Overlay,
            Components = [new Canvas(), glass, blur, new BlurredBlockingOverlay { blurHelper = blur, loadingIndicator = turning }],
            Children = [knife],
        };
    }
}
