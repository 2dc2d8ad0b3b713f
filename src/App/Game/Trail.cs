namespace Pelmora.Game;

/// <summary>The light behind a knife that flies: it makes a flight of a few frames a line that the eye can follow.</summary>
sealed class Trail : Component
{
    const float Fast = 15;

    public static SceneObject Build() => new("Trail")
    {
        LocalPosition = new(0, -1.3f), LocalScale = new(0.16f, 1.1f), Active = false,
        Components = [new SpriteRenderer { Sprite = Bits.Glow, Order = 4, Color = Color.White.WithAlpha(0.55f) }],
    };

    protected override void LateStep() => Object.Children[0].Active = Get<Body>() is { Frozen: false, Velocity.Y: > Fast };
}
