namespace Pelmora.Streaks;

/// <summary>The card of the streak on the dashboard: the tier, the streak points, and whether there is something to claim. A press opens the streak window.</summary>
static class StreakPanel
{
    const float Left = 176, Right = 32;

    public static readonly ComponentReference<StreakPointPanelDisplay> Reference = new("Streak/Panel");

    public static readonly Template<StreakPointPanelDisplay> Template = new(Build);

    static SceneObject Build()
    {
        StreakPointPanelDisplay panel = null!;
        var number = new Label(Looks.Strong with { Size = 50, Color = Looks.Accent }) { Align = Align.Left };
        var press = new Button { Clicked = new(() => panel.Open()) };
        var sign = Sign();
        var whole = new SceneObject("Streak")
        {
            Area = Area.Fill(), Alpha = 0,
            Components = [new Image { Box = Looks.QuietButton.Box }, press],
            Children =
            [
                Coin(Area.At(Align.Left, Align.Center, 112, 112, 82)),
                TierParts.Badge(Area.At(Align.Left, Align.Center, 74, 74, 128, -30), out var badge),
                new("Caption") { Area = Area.Fill(Left, 18, Right, 84), Components = [new Label(Looks.Strong) { Text = "Streak", Align = Align.Left }] },
                new("Points")
                {
                    Area = Area.Fill(Left, 66, Right, 18),
                    Components = [new Row { Spacing = 10, Align = Align.Left }],
                    Children =
                    [
                        new("Number") { Area = Area.Center(10, 62), Components = [number, new PopWithText(), new FitToContent { Width = true, Height = false }] },
                        Word.Of(new(Looks.WallCaption) { Text = "points" }),
                    ],
                },
                sign,
            ],
        };
        var coming = Animator.InRealTime(
            new State("Away").To("Here at once", "Instantly Visible").And("Visible").To("Here", "Visible"),
            Here("Here at once", whole.FadeTo(1, 0)),
            Here("Here", whole.FadeTo(1, 0.2f).At(0, whole.ScaleTo(1, 0.35f, Ease.OutBack, from: 0.8f))),
            new State("Leaving", whole.FadeTo(0, 0.2f)).To("Away"));
        panel = new() { button = press, streakPointsText = number, panelAnimator = coming, shineAnimator = sign.Get<Animator>(), badgeLoader = badge, onSetup = new(() => whole.Get<RedirectToStreakWindow>()!.OnPanelSetup()) };
        // An animator begins anew when the dashboard comes back from another view; the panel was there before.
        var back = new ComponentEvents { onEnabled = new(() => panel.ShowInstantly()) };
        foreach (var part in new Component[] { coming, panel, new RedirectToStreakWindow { streakPanel = panel, panelButton = press }, back }) whole.Add(part);
        return whole;

        static State Here(string name, Timeline clip) => new State(name, clip).To("Leaving", "Visible", false);
    }

    /// <summary>The coin of the streak, to which others fly.</summary>
    public static SceneObject Coin(Area area) => new("Coin")
    {
        Area = area,
        Components = [new Image { Sprite = Assets.Sprite(StreakCoin.Picture), TakesPointer = false }, new StreakCoinTarget()],
    };

    /// <summary>Tells on the corner of the card that the reward of a quest waits.</summary>
    static SceneObject Sign()
    {
        var pill = new SceneObject("Pill")
        {
            Area = Area.Fill(), Active = false,
            Components = [new Image { Box = Looks.AccentButton.Box, TakesPointer = false }, new Inviting()],
            Children = [new("Text") { Area = Area.Fill(12, 4, 12, 4), Components = [new Label(Looks.AccentButton.Caption with { Size = 34 }) { Text = "Claim" }] }],
        };
        return new("Sign")
        {
            Area = Area.At(Align.TopRight, Align.Center, 144, 58, -92, 2), LocalAngle = -4,
            Components =
            [
                Animator.InRealTime(
                    new State("Dull").To("Shining", "Shining"),
                    new State("Shining", pill.SwitchTo(true).At(0, pill.FadeTo(1, 0.15f, from: 0))).To("Fading", "Shining", false),
                    new State("Fading", pill.FadeTo(0, 0.15f).Then(pill.SwitchTo(false))).To("Dull")),
            ],
            Children = [pill],
        };
    }
}
