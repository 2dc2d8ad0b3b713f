using Pelmora.Platform;

namespace Pelmora.Ads;

/// <summary>An ad as large as the screen: something of the game in a bright light, and below it the way on.</summary>
static class PosterScreen
{
    // The light ends where the picture does in a wide window.
    const float Middle = 270, Lit = 1440;

    public static SceneObject Build(Poster poster, float seconds, bool isRewarded)
    {
        var ad = new AdScreen { Seconds = seconds };
        var (sounds, floating) = (new AudioSource { Group = SoundEffects.Group }, Floating(poster));
        return new("Ad")
        {
            Layer = Layers.Ad,
            Components = [new PopOut { Panel = floating }, new Canvas { HidesAllBelow = true }, new Image { Box = poster.Ground }, ad, sounds],
            Children =
            [
                Light(Poster.Glow, Lit, poster.Light.WithAlpha(0.55f)),
                Rays.Build(Area.Center(Lit, Lit, 0, Middle), poster.Light.WithAlpha(0.3f)),
                Sparkles(),
                floating,
                (Looks.Title with { Size = 104 }).Label(poster.Title, Area.Center(1000, 140, 0, -340)),
                (Looks.Body with { Size = 44 }).Label(poster.Text, Area.Center(1020, 60, 0, -452)),
                WayOn.Build(ad, isRewarded),
                Icons.Icon("ad", Area.At(Align.TopLeft, Align.TopLeft, 84, 84, 40, -40)),
            ],
        };
    }

    static SceneObject Light(string picture, float size, Color color) => new("Light")
    {
        Area = Area.Center(size, size, 0, Middle),
        Components = [new Image { Sprite = Assets.Sprite(picture), Color = color, TakesPointer = false }],
    };

    static SceneObject Floating(Poster poster)
    {
        var picture = poster.Draw(Area.Center(poster.Size, poster.Size));
        var place = new SceneObject("Floating") { Area = Area.Center(poster.Size, poster.Size, 0, Middle), Children = [picture] };
        place.Add(new Animator
        {
            RealTime = true,
            States = [new("Floating", picture.MoveToY(16, 1.4f, Ease.InOutSine, from: -16).AndBack().Repeat())],
        });
        place.Add(new PopIn { Panel = place });
        return place;
    }

    static SceneObject Sparkles() => new("Sparkles")
    {
        Area = Area.Center(100, 100, 0, Middle),
        Components =
        [
            new ParticleSystem
            {
                Sprites = [Assets.Sprite(Poster.Spark)], Rate = 7, Loops = true, Max = 24, RealTime = true, Shape = Shape.Box(960, 900),
                Lifetime = (0.8f, 1.6f), Size = (20, 60), SizeOverLife = age => MathF.Sin(age * MathF.PI), Spin = (-60, 60),
            },
        ],
    };
}
