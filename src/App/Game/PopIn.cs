namespace Pelmora.Game;

/// <summary>Lets a panel spring in each time its popup is shown, above a ground that grows dark. It doesn't wait for a paused game.</summary>
sealed class PopIn : Component
{
    const float Seconds = 0.25f;

    /// <summary>The panel.</summary>
    public required SceneObject Panel { get; init; }

    protected override void Enabled()
    {
        Panel.ScaleTo(1, Seconds, Ease.OutBack, from: 0.6f).InRealTime().Play();
        Object.FadeTo(1, Seconds / 2, from: 0).InRealTime().Play();
    }
}
