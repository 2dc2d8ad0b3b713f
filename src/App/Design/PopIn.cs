namespace Pelmora.Design;

/// <summary>Lets a panel spring in each time its popup is shown, above a ground that grows dark. It doesn't wait for a paused game.</summary>
sealed class PopIn : Component
{
    const float Seconds = 0.25f, AfterAnother = 0.06f;

    /// <summary>The panel.</summary>
    public required SceneObject Panel { get; init; }

    /// <summary>How long it waits, for what is on the screen to end.</summary>
    public float Delay { get; set; }

    protected override void Enabled()
    {
        var shade = PopOut.TakeShade(Object);
        var delay = Delay + (shade > 0 ? AfterAnother : 0);
        Panel.ScaleTo(1, Seconds, Ease.OutBack, from: 0.6f).At(0, Panel.FadeTo(1, Seconds / 2, from: 0)).Delay(delay).InRealTime().Play();
        if (Panel != Object) Object.FadeTo(1, Seconds / 2, from: shade).Delay(Delay).InRealTime().Play();
    }
}
