namespace Pelmora.Game;

/// <summary>Light and rays on the wall: red from the moment in which a boss is announced until his last knife, and bright as soon as he has burst.</summary>
sealed class BossLight : Component
{
    public const string Picture = "art/scene/boss-light.png";

    const float Width = 8.4f, FadeTime = 0.3f;
    static readonly Color victory = Looks.Text.WithAlpha(0.4f);

    /// <summary>Whether it shines now, while the stage is that of a boss.</summary>
    public required Func<GamePlayManager, bool> Shines { get; init; }

    /// <summary>Paints the light ahead of the scene; on any thread.</summary>
    public static void Prepare()
    {
        StillSprite.Prepare(Picture, Width, Color.White);
        StillSprite.Prepare(Rays.Picture, Width, victory);
    }

    public static SceneObject Build(Vector2 place) => new("Boss light")
    {
        LocalPosition = place,
        Children =
        [
            Light(Picture, Color.White, static game => !game.IsCleared),
            Light(Rays.Picture, victory, static game => game is { IsCleared: true, currentCircle: { } boss } && !boss.Get<SpriteRenderer>()!.Active),
        ],
    };

    protected override void LateStep()
    {
        var isOn = GameManager.Stage % GamePlayManager.StagesToBoss == 0 && GamePlayManager.instance is { } game && Shines(game);
        Object.Alpha = Math.Clamp(Object.Alpha + (isOn ? 1 : -1) * Time.Delta / FadeTime, 0, 1);
    }

    static SceneObject Light(string picture, Color color, Func<GamePlayManager, bool> shines) => new("Light")
    {
        Alpha = 0, Components = [new StillSprite { Sprite = Sprites.Wide(picture, Width), Color = color }, new BossLight { Shines = shines }],
    };
}
