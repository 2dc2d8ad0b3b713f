using Pelmora.Menus;
using Pelmora.Play;
using Pelmora.Promotion;

namespace Pelmora.Start;

/// <summary>
/// Shows one of each look behind the splash, where nobody sees it. The graphics card's driver makes a program for each at the first
/// sight, which takes it up to a tenth of a second; later that would hold up a movement.
/// </summary>
sealed class Rehearsal : Component
{
    const float Half = 0.5f;

    static readonly Func<SceneObject>[] looks =
    [
        () => Clouds.Bank(-1),
        () => new("Card") { Area = Area.Center(600, 600), Components = [new Image { Box = Looks.Card }] },
        () => Rays.Build(Area.Center(700, 700), Looks.Accent.WithAlpha(Half)),
        () => Looks.AccentButton.Button("Collect", Area.Center(500, 130)),
        () => new("Switch") { Area = Area.Center(136, 72), Components = [new Switch { Style = Looks.Switch, On = true }] },
        () => new("Inset") { Area = Area.Center(500, 80), Components = [new Image { Box = Looks.Inset }] },
        () => new("Mask") { Area = Area.Center(300, 300), Components = [new Mask { Radius = 40 }], Children = [Looks.QuietButton.Button("Later", Area.Center(500, 130))] },
        () => new("Photo") { Area = Area.Center(244, 304), LocalAngle = 6, Children = [PolaroidCard.Paper(), Clip.Build(Area.Fill(40), new RawImage(), new MoviePlayer())] },
        () => new Showcase().Build(Area.Center(930, 508), new Label(Looks.Strong)),
        () => new("Shade") { Area = Area.Fill(), Components = [new Image { Box = Looks.Shade }] },
        () => new("Dissolving") { Area = Area.Center(200, 200), Components = [new Image { Sprite = Icons.Sprite("gift"), Material = Materials.Dissolving() }] },
        () => Looks.Number.Label("1,234", Area.Center(700, 200)),
    ];

    public static SceneObject Build() => new("Rehearsal") { Components = [new Canvas(), new CanvasGroup { TakesPointer = false }, new Rehearsal()] };

    protected override void Started() => Run(ShowAll());

    IEnumerator<Wait> ShowAll()
    {
        foreach (var build in looks)
        {
            var look = Object.Add(build());
            yield return Wait.NextFrame;
            look.Destroy();
        }
        // A popup that leaves: many things that fade as one.
        var popup = Object.Add(Looks.QuietButton.Button("Later", Area.Center(500, 130)));
        Object.Add(new("Leaving") { Area = Area.Fill(), Alpha = Half, Components = [new Afterimage(popup)] });
        yield return Wait.NextFrame;
        Object.Destroy();
    }
}
