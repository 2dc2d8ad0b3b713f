namespace Pelmora.Design;

/// <summary>Lets a panel spring in each time its popup is shown, above a ground that grows dark. It doesn't wait for a paused game.</summary>
sealed class PopIn : Component
{
    const float Seconds = 0.25f;

    /// <summary>The panel.</summary>
    public required SceneObject Panel { get; init; }

    /// <summary>How long it waits, for what is on the screen to end.</summary>
    public float Delay { get; set; }

    protected override void Enabled()
    {
        Panel.ScaleTo(1, Seconds, Ease.OutBack, from: 0.6f).Delay(Delay).InRealTime().Play();
        Object.FadeTo(1, Seconds / 2, from: 0).Delay(Delay).InRealTime().Play();
    }
}
