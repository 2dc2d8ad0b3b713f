namespace Pelmora.Design;

/// <summary>
/// Lies for a moment over a popup that comes by itself amid the player's presses, so that the next one doesn't answer it. Buttons of
/// the popup can grow in as soon as they can be pressed: then no press is lost on what is seen.
/// </summary>
sealed class Shield : Component
{
    const float Seconds = 0.6f, Apart = 0.1f, Growing = 0.32f;

    Timeline? growth;

    /// <summary>How much later than at once the popup is seen.</summary>
    public float Delay { get; init; }

    /// <summary>The buttons that grow in, one after another.</summary>
    public IReadOnlyList<Button> Late { get; init; } = [];

    public static SceneObject Build(float delay = 0, IReadOnlyList<Button>? late = null) => new("Shield")
    {
        Area = Area.Fill(),
        Components = [new Image { Color = Color.Clear }, new Shield { Delay = delay, Late = late ?? [] }],
    };

    protected override void Enabled()
    {
        foreach (var button in Late) button.SeenSize = 0;
        Run(Cover());
    }

    protected override void Disabled()
    {
        growth?.Kill();
        foreach (var button in Late) button.SeenSize = 1;
    }

    IEnumerator<Wait> Cover()
    {
        var cover = Get<Image>()!;
        cover.TakesPointer = true;
        yield return Wait.RealSeconds(Delay + Seconds);
        if (Late.Count > 0) yield return Wait.Until(() => !Canvas.IsCovered(Object)); // What lies above is answered first.
        cover.TakesPointer = false;
        growth = new();
        for (var i = 0; i < Late.Count; i++) growth.At(i * Apart, Late[i].SeenSizeTo(1, Growing, Settle, from: 0));
        growth.InRealTime().Play();
    }

    // A wide button must not swing beyond its panel.
    static float Settle(float t) => (Ease.OutBack(t) + Ease.OutCubic(t)) / 2;
}
