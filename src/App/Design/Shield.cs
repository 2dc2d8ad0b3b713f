namespace Pelmora.Design;

/// <summary>Lies for a moment over a popup that comes amid the player's presses, so that the next one doesn't answer it.</summary>
sealed class Shield : Component
{
    const float Seconds = 0.6f;

    /// <summary>How much later than at once the popup is seen.</summary>
    public float Delay { get; init; }

    public static SceneObject Build(float delay = 0) => new("Shield") { Area = Area.Fill(), Components = [new Image { Color = Color.Clear }, new Shield { Delay = delay }] };

    protected override void Enabled() => Run(Cover());

    IEnumerator<Wait> Cover()
    {
        var cover = Get<Image>()!;
        cover.TakesPointer = true;
        yield return Wait.RealSeconds(Delay + Seconds);
        cover.TakesPointer = false;
    }
}
