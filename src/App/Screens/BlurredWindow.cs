namespace Pelmora.Screens;

/// <summary>Takes all presses, and blurs the picture behind what is opened over it.</summary>
static class BlurredWindow
{
    public static readonly Template<BlurredBlockingOverlay> Template = new(Build);

    static SceneObject Build()
    {
        var glass = new Glass();
        var blur = new BlurHelper { targetRenderer = glass, blurMaterial = Blur.Material, DistortionSize = 0.016f, DistortionColor = Looks.Below.WithAlpha(0.55f) };
        var knife = WaitingWindow.Knife(Area.Center(190, 190));
        knife.Active = false;
        return new("Blurred")
        {
            Layer = Layers.Overlay,
            Components = [new Canvas(), glass, blur, new BlurredBlockingOverlay { blurHelper = blur, loadingIndicator = knife.Get<Animator>() }],
            Children = [knife],
        };
    }
}
