namespace Pelmora.Ads;

/// <summary>An ad as large as the screen: something of the game in a bright light, and below it the way on, which is there at once.</summary>
static class PosterScreen
{
    // The light ends where the picture does in a wide window.
    const float Middle = 270, Lit = 1440;

    public static SceneObject Build(Poster poster)
    {
        var (ad, floating) = (new AdScreen(), Floating(poster));
        return new("Ad")
        {
            Layer = Layers.Ad,
            Components = [new PopOut { Panel = floating }, new Canvas { HidesAllBelow = true }, new Image { Box = poster.Ground }, ad],
            Children =
            [
                new("Light") { Area = Area.Center(Lit, Lit, 0, Middle), Components = [new Image { Sprite = Assets.Sprite(Backdrop.Spot), Color = poster.Light.WithAlpha(0.55f), TakesPointer = false }] },
                Rays.Build(Area.Center(Lit, Lit, 0, Middle), poster.Light.WithAlpha(0.3f)),
                Sparkles.Build(new(960, 900), rate: 7, most: 24, size: (20, 60), Middle),
                floating,
                new("Title") { Area = Area.Center(1000, 140, 0, -320), Components = [new Label(Looks.Title with { Size = 104 }) { Text = poster.Title, SmallestSize = 60 }] },
                new("Text") { Area = Area.Center(900, 150, 0, -475), Components = [new Label(Looks.Body with { Size = 46 }) { Text = poster.Text, Wraps = true, Align = Align.Top }] },
                WayOn(ad),
                Icons.Icon("ad", Area.At(Align.TopLeft, Align.TopLeft, 84, 84, 40, -40)),
            ],
        };
    }

    static SceneObject Floating(Poster poster)
    {
        var picture = poster.Draw(Area.Center(poster.Size, poster.Size));
        var place = new SceneObject("Floating") { Area = Area.Center(poster.Size, poster.Size, 0, Middle), Children = [picture] };
        place.Add(Animator.InRealTime(new State("Floating", picture.MoveToY(16, 1.4f, Ease.InOutSine, from: -16).AndBack().Repeat())));
        place.Add(new PopIn { Panel = place });
        return place;
    }

    static SceneObject WayOn(AdScreen ad)
    {
        const float height = 168;
        return new SceneObject("Play")
        {
            Area = Area.Center(620, height, 0, -700),
            Components =
            [
                new Image { Box = Looks.GoButton.Box with { Radius = height / 2, ShadowOffset = new(0, -14) } },
                new Button { Clicked = new(ad.Close, static () => SoundEffects.Play(static sounds => sounds.playButton)) },
            ],
            Children =
            [
                new("Caption")
                {
                    Area = Area.Fill(),
                    Components = [new Row { Spacing = 24 }],
                    Children = [Icons.Icon("play", Area.Center(96, 96)), Word.Of(new(Looks.GoButton.Caption with { Size = 92 }) { Text = "Play" })],
                },
            ],
        }.OnEscape().OnEnter();
    }
}
