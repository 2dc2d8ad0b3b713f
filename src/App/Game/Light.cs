namespace Pelmora.Game;

/// <summary>
/// The light on the target and its shadow on the wall: they move with it but don't turn. Nor do they give way at a hit: nobody sees
/// that, and pictures that keep their size are painted much faster.
/// </summary>
sealed class Light : Component
{
    const string Gloss = "art/scene/gloss.png", Shadow = "art/scene/shadow.png";
    const float ShadowWidth = Sprites.TargetWidth * 1.22f;

    public static readonly string[] Pictures = [Gloss, Shadow];

    public static SceneObject Build() => new("Light")
    {
        Components = [new StillSprite { Sprite = Sprites.Target(Gloss), Order = 11 }, new Light()],
        Children = [new("Shadow") { LocalPosition = new(0.1f, -0.26f), Components = [new StillSprite { Sprite = Sprites.Wide(Shadow, ShadowWidth), Order = 1 }] }],
    };

    protected override void LateStep()
    {
        var target = GamePlayManager.instance?.currentCircle;
        Object.Alpha = target?.Get<SpriteRenderer>() is { Active: true } ? target.Object.Alpha : 0;
        if (target is not null) (Object.LocalPosition, Object.LocalScale) = (target.Object.Position, target.Object.LocalScale);
    }
}
