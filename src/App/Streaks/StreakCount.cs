using Pelmora.Rewards;

namespace Pelmora.Streaks;

/// <summary>The streak points that a level has earned: a small card comes in below party power and counts up while a coin turns on it.</summary>
static class StreakCount
{
    const float Width = 222, Height = 100, X = -412, Away = -500;

    public static readonly ComponentReference<StreakPointAnimation> Reference = new("Streak/Point animation");

    public static readonly Template<StreakPointAnimation> Template = new(Build);

    static SceneObject Build()
    {
        var number = new Label(Looks.Strong with { Size = 46 }) { SmallestSize = 24 };
        var place = Area.At(Align.Left, Align.Center, 92, 92, 44);
        var card = new SceneObject("Card")
        {
            Area = Area.Fill(), Active = false,
            Children =
            [
                new("Box") { Area = Area.Fill(), Components = [new Image { Box = Looks.Card }] },
                new("Number") { Area = Area.Fill(92, 10, 22, 10), Components = [number] },
                new("Picture") { Area = place, Components = [new Image { Sprite = Assets.Sprite(StreakCoin.Picture) }] },
                TierParts.Badge(Area.At(Align.Right, Align.Center, 62, 62, -8), out var badge),
            ],
        };
        var coin = StreakCoin.Build(Area.At(Align.Left, Align.Center, 108, 108, 44));
        var coming = Animator.InRealTime(
            new State("Away").To("Here", "Instantly Visible").And("Visible").To("Here", "Visible"),
            new State("Here", card.SwitchTo(true).At(0, card.MoveToX(0, 0.35f, Ease.OutCubic, from: Away)).At(0, card.FadeTo(1, 0.2f, from: 0))).To("Leaving", "Visible", false),
            new State("Leaving", card.MoveToX(Away, 0.3f, Ease.InBack).At(0.15f, card.FadeTo(0, 0.15f)).Then(card.SwitchTo(false))).To("Away"));
        var display = new StreakPointPanelDisplay
        {
            streakPointsText = number, panelAnimator = coming, badgeLoader = badge, autoUpdateStreakPoints = false, shineWhenClaimableQuestAvailable = false,
        };
        return new("Streak points")
        {
            Area = Area.Fill(),
            Components = [new CanvasGroup { TakesPointer = false }, new StreakPointAnimation { streakPointPanelDisplay = display, hoveringCoin = coin.Get<HoveringCoin>()! }],
            Children =
            [
                new("Panel")
                {
                    Area = Area.Top(RewardsOverlay.Side - 136, Width, Height, X),
                    Components = [coming, display],
                    // The place is there before the coin: that comes when others have set out already.
                    Children = [card, new("Place") { Area = Area.At(Align.Left, Align.Center, 1, 1, 44), Components = [new StreakCoinTarget { order = 1 }] }, coin],
                },
            ],
        };
    }
}
