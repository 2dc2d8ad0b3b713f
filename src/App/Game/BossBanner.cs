namespace Pelmora.Game;

/// <summary>Announces a boss: a ribbon that storms in, shakes, and is gone within two seconds.</summary>
sealed class BossBanner : Component
{
    public const string Picture = "art/scene/boss-ribbon.png";

    const float Away = 1500;

    public required SceneObject Ribbon { get; init; }

    public required SceneObject Rays { get; init; }

    public static SceneObject Build()
    {
        var ribbon = new SceneObject("Ribbon")
        {
            Area = Area.Center(1080, 247),
            Components = [new Image { Sprite = Assets.Sprite(Picture) }],
            Children = [(Looks.Number with { Size = 94 }).Label("BOSS FIGHT!", Area.Center(700, 120, 0, -20))],
        };
        var rays = Design.Rays.Build(Area.Center(1500, 1500), Looks.Danger.WithAlpha(0.5f));
        return new("Boss banner")
        {
            Active = false,
            Area = Area.Fill(),
            Components =
            [
                new CanvasGroup { TakesPointer = false }, new Image { Box = new(Looks.Below.WithAlpha(0.6f)) },
                new BossBanner { Ribbon = ribbon, Rays = rays },
            ],
            Children = [rays, ribbon],
        };
    }

    protected override void Enabled()
    {
        Object.FadeTo(1, 0.15f, from: 0).Wait(1.6f).Then(Object.FadeTo(0, 0.2f)).Play();
        // A picture costs most when it is first seen, so the rays come a little after the ribbon.
        Rays.Active = false;
        After(0.1f, ShowRays);
        Ribbon.MoveToX(0, 0.35f, Ease.OutBack, from: -Away).Then(Ribbon.PunchAngle(4, 0.6f, vibrato: 6)).Wait(0.65f)
            .Then(Ribbon.MoveToX(Away, 0.25f, Ease.InBack)).Play();
    }

    void ShowRays()
    {
        Rays.Active = true;
        Rays.ScaleTo(1, 0.5f, Ease.OutBack, from: 0).Play();
    }
}
