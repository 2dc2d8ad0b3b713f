/*
 * Builds the two windows around a visit to a page: Leave asks first, Thanks shows the points
 * afterwards. Both return only the root of their tree, with amounts and texts still empty, so
 * whoever fills them has to reach the labels through the tree. FollowOffer hands both to the
 * FollowButtonManager, and Thanks closes itself through that manager's instance, which must exist
 * by the time of the press.
 */
namespace Pelmora.Streaks;

/// <summary>The question before the app is left for a page of ours, and the thanks for the visit.</summary>
static class FollowWindows
{
    /// <summary>
    /// Inner is the width that the content keeps to within a panel of Width, which leaves 60 on
    /// either side. Line is the height of a button.
    /// </summary>
    const float Width = 860, Inner = 740, Line = 124, Gap = 28;

    // The text is placed by the manager: it lies lower when there is a banner.
    const float Text = 1214;

    public static SceneObject Leave()
    {
        // The "Not now" button needs the window before it exists. Its action captures the
        // variable, not the null, and the return below fills it before anyone can press.
        SceneObject window = null!;
        // Two buttons share Inner: each is (740 - 28) / 2 = 356 wide, with centres at 192 and
        // -192. This one spans 14 to 370, which leaves the gap of 28 in the middle.
        var open = Looks.GoButton.Button("Open", Area.Center((Inner - Gap) / 2, Line, (Inner + Gap) / 4, -330));
        open.Name = "Button - Open";
        // It has no height and lies 50 above the panel's centre, so that is where its children
        // count from. The banner at 350 comes to 400, right on the upper edge of the 800 high
        // panel.
        var content = new SceneObject("Content")
        {
            Area = Area.Center(Width, 0, 0, 50),
            Children =
            [
                new("Icon") { Area = Area.Center(210, 210, 0, 180), Components = [new Image { KeepsAspect = true, TakesPointer = false }] },
                Icons.Icon("coin", Area.Center(92, 92, -74, -6)),
                new("amount") { Area = Area.Center(190, 100, 78, -6), Components = [new Label(Looks.Number with { Size = 80, Color = Looks.Accent }) { Align = Align.Left }] },
                new("Scroll Snap")
                {
                    Area = new() { Pivot = Align.Left, Extra = new(Text, 180) },
                    Children = [new("Text") { Area = Area.Center(Inner, 180), Components = [new Label(Looks.Body) { Wraps = true }] }],
                },
                new("Banner")
                {
                    Area = Area.Center(Inner, 100, 0, 350),
                    Children = [new("Text") { Area = Area.Fill(), Components = [new Label(Looks.Title with { Color = Looks.Accent, OutlineWidth = 12, Outline = Looks.Ink })] }],
                },
                Looks.QuietButton.Button("Not now", Area.Center((Inner - Gap) / 2, Line, -(Inner + Gap) / 4, -330), () => window.Active = false).OnEscape(),
                open,
            ],
        };
        var panel = new SceneObject("Panel") { Area = Area.Center(Width, 800), Components = [new Image { Box = Looks.Card }], Children = [content] };
        var shade = new SceneObject("Shade") { Area = Area.Fill(), Components = [new Image { Box = Looks.Shade }] };
        // Starts hidden, and "Not now" hides it again instead of removing it, so the same window
        // serves every visit.
        return window = new("Leave the app")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new PopOut { Panel = panel }, new PopIn { Panel = panel, Shade = shade }],
            Children = [shade, panel],
        };
    }

    /// <summary>The whole panel is the button that fetches the points.</summary>
    public static SceneObject Thanks() => Popup.Around("Thanks for the visit", new SceneObject("Panel")
    {
        Area = Area.Center(Width, 800),
        Components =
        [
            new Image { Box = Looks.Card },
            new Button { Clicked = new(() => FollowButtonManager.Instance!.RewardWindowVisible = false) },
            new PlayAudio { clip = Assets.Sound("sound/gift.wav") },
        ],
        Children =
        [
            new("Content")
            {
                // Fills the panel, so heights count from its centre, without the shift of 50 in
                // the other window. The "Claim" image takes no pointer because the press belongs
                // to the button on the panel around it.
                Area = Area.Fill(),
                Children =
                [
                    new("Thanks") { Area = Area.Center(Inner, 90, 0, 310), Components = [new Label(Looks.Title with { Size = 56 })] },
                    Rays.Build(Area.Center(480, 480, 0, 70), Looks.Accent.WithAlpha(0.5f)),
                    Icons.Icon("coin", Area.Center(230, 230, 0, 100)),
                    new("amount") { Area = Area.Center(Inner, 130, 0, -96), Components = [new Label(Looks.Number with { Color = Looks.Accent })] },
                    new("Claim")
                    {
                        Area = Area.Center(Inner, Line, 0, -278),
                        Components = [new Image { Box = Looks.GoButton.Box, TakesPointer = false }],
                        Children = [new("Caption") { Area = Area.Fill(), Components = [new Label(Looks.GoButton.Caption with { Size = 52 }) { Text = "Claim" }] }],
                    },
                ],
            },
        ],
    }.OnEscape().OnEnter());
}
