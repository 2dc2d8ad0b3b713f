namespace Pelmora.Game;

/// <summary>Announces a boss: a ribbon that storms in, shakes, beats like a heart, and is gone within two seconds.</summary>
sealed class BossBanner : Component
{
    public const string Picture = "art/scene/boss-ribbon.png";

    const float Away = 1500;
    static readonly Color red = Color.Parse("#5A1238").WithAlpha(0.55f);

    public required SceneObject Ribbon { get; init; }

    public required SceneObject Rays { get; init; }

    /// <summary>Builds the banner, which lies at the height of the light.</summary>
    public static SceneObject Build(Vector2 light)
    {
        var ribbon = new SceneObject("Ribbon")
        {
            Area = Area.At(light, Align.Center, 920, 210),
            Components = [new Image { Sprite = Assets.Sprite(Picture) }],
            Children = [(Looks.Number with { Size = 82 }).Label("BOSS FIGHT!", Area.Center(600, 104, 0, -17))],
        };
        var rays = Design.Rays.Build(Area.At(light, Align.Center, 1700, 1700), Looks.Danger.WithAlpha(0.6f));
        return new("Boss banner")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Canvas { HasOwnOrder = true, FillsWindow = true }, new CanvasGroup { TakesPointer = false }, new Image { Box = new(red) }, new BossBanner { Ribbon = ribbon, Rays = rays }],
            Children = [rays, ribbon],
        };
    }

    protected override void Enabled()
    {
        Object.FadeTo(1, 0.15f, from: 0).Wait(1.6f).Then(Object.FadeTo(0, 0.2f)).Play();
        // A picture costs most when it is first seen, so the rays come a little after the ribbon.
        Rays.Active = false;
        After(0.1f, ShowRays);
        Ribbon.MoveToX(0, 0.35f, Ease.OutBack, from: -Away).Then(Ribbon.PunchAngle(4, 0.5f, vibrato: 5)).Wait(0.75f)
            .Then(Ribbon.MoveToX(Away, 0.25f, Ease.InBack)).Play();
        Ribbon.ScaleTo(1.06f, 0.14f, Ease.OutQuad, from: 1).AndBack().Wait(0.07f).Repeat(4).Delay(0.4f).Play();
    }

    void ShowRays()
    {
        Rays.Active = true;
        Rays.ScaleTo(1, 0.5f, Ease.OutBack, from: 0).Play();
    }
}
