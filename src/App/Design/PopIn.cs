namespace Pelmora.Design;

/// <summary>
/// Lets a panel spring in each time its popup is shown, above a shade that grows dark. It is opaque almost at once, so that nobody reads
/// two screens through each other. It doesn't wait for a paused game.
/// </summary>
sealed class PopIn : Component
{
    const float Seconds = 0.25f, Opaque = 0.03f, Smallest = 0.8f, AfterAnother = 0.06f;

    public required SceneObject Panel { get; init; }

    /// <summary>What grows dark; by default the picture beside this.</summary>
    public SceneObject? Shade { get; init; }

    /// <summary>How long it waits, for what is on the screen to end.</summary>
    public float Delay { get; set; }

    protected override void Enabled()
    {
        var shade = PopOut.TakeShade(Object);
        var delay = Delay + (shade > 0 ? AfterAnother : 0);
        Panel.ScaleTo(1, Seconds, Ease.OutBack, from: Smallest).At(0, Panel.FadeTo(1, Opaque, from: 0)).Delay(delay).InRealTime().Play();
        if (Panel != Object) (Shade ?? Object).Get<Image>()?.TintTo(Color.White, Seconds / 2, from: Color.White.WithAlpha(shade)).Delay(Delay).InRealTime().Play();
    }
}
