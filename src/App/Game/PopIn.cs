namespace Pelmora.Game;

/// <summary>Lets a panel spring in each time its popup is shown, above a ground that grows dark.</summary>
sealed class PopIn : Component
{
    const float Time = 0.25f;

    /// <summary>The panel.</summary>
    public required SceneObject Panel { get; init; }

    protected override void Enabled()
    {
        Panel.ScaleTo(1, Time, Ease.OutBack, from: 0.7f).Play();
        Object.FadeTo(1, Time / 2, from: 0).Play();
    }
}
