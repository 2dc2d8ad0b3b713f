namespace Pelmora.Menus;

/// <summary>What comes over a scene by itself.</summary>
static class Notices
{
    // From the lower edge of the picture: above the dock of the dashboard, between knife and target of the game.
    const float Place = 594;

    static readonly BoxStyle box = new(Looks.Ink.WithAlpha(0.92f)) { Radius = 48, Outline = Looks.Edge, OutlineWidth = 4 };

    /// <summary>Short messages in the lower part of the picture.</summary>
    public static SceneObject Toast()
    {
        var text = new SceneObject("Message") { Area = Area.Fill(), Components = [new Label(Looks.Strong with { Size = 40 })] };
        var ground = new SceneObject("Background")
        {
            Area = Area.Center(600, 96),
            // The background is as wide as the text; round ends need more room.
            Children = [new("Box") { Area = Area.Fill(-36, 0, -36, 0), Components = [new Image { Box = box, TakesPointer = false }] }],
        };
        var toast = new SceneObject("Toast")
        {
            Area = Area.Fill(), Alpha = 0,
            Components = [new Toast { backgroundTransform = ground, messageTransform = text }],
            Children = [ground, text],
        };
        toast.Add(Animator.InRealTime(
            new State("Away").To("Coming", "show"),
            new State("Coming", toast.FadeTo(1, 0.2f).At(0, toast.MoveToY(0, 0.25f, Ease.OutBack, from: -60))).To("Leaving", "show", false),
            new State("Leaving", toast.FadeTo(0, 0.25f)).To("Coming", "show")));
        return new("Notices") { Area = Area.Bottom(Place, 1000, 96), Children = [toast] };
    }

    /// <summary>The cover between two scenes.</summary>
    public static SceneObject Fader()
    {
        var fader = new SceneObject("Fader")
        {
            Area = Area.Fill(), Alpha = 0,
            Components = [new Image { Box = new(Looks.Below), Active = false }, new ScreenFader()],
        };
        fader.Add(new Animator
        {
            States =
            [
                new State("ScreenFader_In", fader.FadeTo(0, ScreenFader.DURATION)).To("ScreenFader_Out", "fade_out"),
                new State("ScreenFader_Out", fader.FadeTo(1, ScreenFader.DURATION)).To("ScreenFader_In", "fade_in"),
            ],
        });
        return fader;
    }
}
