namespace Pelmora.Design;

/// <summary>Blurs what lies behind a window as long as that is open. The window's canvas lies in the layer <see cref="Layers.Overlay"/>, above order 0.</summary>
sealed class BlurBehind : Component
{
    const float Seconds = 0.25f;
    BlurredBlockingOverlay? overlay;

    protected override void Enabled()
    {
        overlay = BlockingOverlay.CreateBlurOverlay(persistent: false);
        overlay.Blur(0, 1, Seconds, Ease.OutQuad);
    }

    protected override void Disabled()
    {
        if (overlay.Alive() is { } old) old.Blur(0, Seconds, Ease.InQuad, () => old.Object.Destroy());
    }
}
