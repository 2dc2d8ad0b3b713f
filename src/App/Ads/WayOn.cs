using System.Globalization;
using Pelmora.Platform;

namespace Pelmora.Ads;

/// <summary>The way on from an ad: a bar that fills while the ad is watched, and then is the button that leads into the game.</summary>
sealed class WayOn : Component
{
    const float Width = 620, Height = 168;
    const float Y = -620;

    public required AdScreen Ad { get; init; }

    public required Image Filling { get; init; }

    public required Label Left { get; init; }

    public required SceneObject Bar { get; init; }

    public required SceneObject Button { get; init; }

    /// <summary>What is thrown when the player has earned something.</summary>
    public required ParticleSystem? Paper { get; init; }

    double end;

    public static SceneObject Build(AdScreen ad, bool isRewarded)
    {
        var radius = Height / 2;
        var filling = new Image { Box = Looks.GoButton.Box with { Radius = radius - 8, Shadow = default }, Fill = 0, TakesPointer = false };
        var left = new Label(Looks.Strong with { Size = 84 });
        var bar = new SceneObject("Time")
        {
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.Inset, TakesPointer = false }],
            Children =
            [
                new("Filling") { Area = Area.Fill(8), Components = [filling] },
                new("Seconds") { Area = Area.Fill(), Components = [left] },
            ],
        };
        var button = new SceneObject("Play")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.GoButton.Box with { Radius = radius, ShadowOffset = new(0, -14) } }, new Button { Clicked = new(ad.Close) }],
            Children =
            [
                new("Caption")
                {
                    Area = Area.Fill(),
                    Components = [new Row { Spacing = 24 }],
                    Children = [Icons.Icon("play", Area.Center(96, 96)), Word.Of(new(Looks.GoButton.Caption with { Size = 92 }) { Text = "Play" })],
                },
            ],
        }.OnEscape();
        var paper = isRewarded ? Confetti.Burst(36, (700, 1700)) : null;
        return new("Way on")
        {
            Area = Area.Center(Width, Height, 0, Y),
            Components = [new WayOn { Ad = ad, Filling = filling, Left = left, Bar = bar, Button = button, Paper = paper }],
            Children = [bar, new("Paper") { Area = Area.Center(100, 100), Components = paper is null ? [] : [paper] }, button],
        };
    }

    protected override void Enabled()
    {
        end = Time.RealNow + Ad.Seconds;
        Filling.FillTo(1, Ad.Seconds, from: 0).InRealTime().Play();
        Ad.Watched.Add(Open);
    }

    protected override void Step()
    {
        var seconds = (int)Math.Ceiling(end - Time.RealNow);
        if (Bar.Active && seconds > 0 && seconds != shown) Left.Text = (shown = seconds).ToString(CultureInfo.InvariantCulture);
    }

    int shown;

    void Open()
    {
        (Bar.Active, Button.Active) = (false, true);
        Button.PunchScale(new(0.12f), 0.35f, vibrato: 2).InRealTime().Play();
        Paper?.Play();
        Ad.Get<AudioSource>()!.PlayOnce(Assets.Sound(Paper is null ? "sound/ui-button-7.wav" : "sound/confirm.wav"));
    }
}
