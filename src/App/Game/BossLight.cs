namespace Pelmora.Game;

/// <summary>Red light and rays on the wall, from the moment in which a boss is announced until he bursts.</summary>
sealed class BossLight : Component
{
    public const string Picture = "art/scene/boss-light.png";

    const float Width = 8.4f, FadeTime = 0.3f;

    /// <summary>Paints the light ahead of the scene; on any thread.</summary>
    public static void Prepare() => StillSprite.Prepare(Picture, Width);

    public static SceneObject Build(Vector2 place) => new("Boss light")
    {
        LocalPosition = place, Alpha = 0, Components = [new StillSprite { Sprite = Sprites.Wide(Picture, Width) }, new BossLight()],
    };

    protected override void LateStep()
    {
        var isOn = GameManager.Stage % GamePlayManager.StagesToBoss == 0 && GamePlayManager.instance is { IsCleared: false };
        Object.Alpha = Math.Clamp(Object.Alpha + (isOn ? 1 : -1) * Time.Delta / FadeTime, 0, 1);
    }
}
