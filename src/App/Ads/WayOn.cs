using System.Globalization;
using Pelmora.Platform;

namespace Pelmora.Ads;

/// <summary>The way on from an ad: a bar that fills while the ad is watched, and then is the button that leads into the game.</summary>
sealed class WayOn : Component
{
    const float Width = 620, Height = 168, Y = -690, Edge = 8;

    readonly Label seconds = new(Looks.Strong with { Size = 84, Outline = Looks.Ink, OutlineWidth = 10 });
    readonly SceneObject filling, bar, button;
    readonly AdScreen ad;
    double end;
    int shown;

    WayOn(AdScreen ad)
    {
        this.ad = ad;
        filling = new("Filling") { Area = Area.Fill(), Components = [new Image { Box = Looks.GoButton.Box with { Radius = Height, Shadow = Color.Clear } }] };
        bar = new("Time")
        {
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.Inset }],
            Children =
            [
                new("Track") { Area = Area.Fill(Edge), Components = [new Mask { Radius = Height / 2 - Edge }], Children = [filling] },
                new("Seconds") { Area = Area.Fill(), Components = [seconds] },
            ],
        };
        button = new("Play")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.GoButton.Box with { Radius = Height / 2, ShadowOffset = new(0, -14) } }, new Button { Clicked = new(Leave) }],
            Children =
            [
                new("Caption")
                {
                    Area = Area.Fill(),
                    Components = [new Row { Spacing = 24 }],
                    Children = [Icons.Icon("play", Area.Center(96, 96)), Word.Of(new(Looks.GoButton.Caption with { Size = 92 }) { Text = "Play" })],
                },
            ],
        };
        button.OnEscape().OnEnter();
    }

    /// <summary>What bursts out when the player has earned something; none where there is nothing to earn.</summary>
    ParticleSystem? Paper { get; init; }

    public static SceneObject Build(AdScreen ad, bool isRewarded)
    {
        var way = new WayOn(ad) { Paper = isRewarded ? Confetti.Burst(36, (700, 1700)) : null };
        return new("Way on")
        {
            Area = Area.Center(Width, Height, 0, Y),
            Components = [way],
            Children = [way.bar, new("Paper") { Area = Area.Center(100, 100), Components = way.Paper is { } paper ? [paper] : [] }, way.button],
        };
    }

    protected override void Enabled()
    {
        end = Time.RealNow + ad.Seconds;
        filling.MoveToX(0, ad.Seconds, from: Height - Width).InRealTime().Play();
        ad.Watched.Add(Open);
    }

    protected override void Step()
    {
        var left = (int)Math.Ceiling(end - Time.RealNow);
        if (left == shown || left <= 0) return;
        shown = left;
        seconds.Text = left.ToString(CultureInfo.InvariantCulture);
    }

    void Open()
    {
        (bar.Active, button.Active) = (false, true);
        button.PunchScale(new(0.1f), 0.35f, vibrato: 2).InRealTime().Play();
        Paper?.Play();
        // Other sounds wait until the ad has gone.
        ad.Get<AudioSource>()!.PlayOnce(Assets.Sound(Paper is null ? "sound/ui-button-7.wav" : "sound/confirm.wav"));
    }

    void Leave()
    {
        ad.Close();
        SoundEffects.Play(static sounds => sounds.playButton);
    }
}
