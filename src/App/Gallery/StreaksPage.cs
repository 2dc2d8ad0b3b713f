using Pelmora.Streaks;
using static Pelmora.Gallery.Exhibit;

namespace Pelmora.Gallery;

/// <summary>What tells of progress and rewards.</summary>
static class StreaksPage
{
    public static SceneObject Build() => Cards("Progress and rewards",
        [Delayed(), Delta(), Timer(), Flying(), Badge(), Claiming(), Hovering(), Sorting(), .. MaterialCards.Build(), CrystalCard.Build()]);

    static SceneObject Delayed()
    {
        var thing = Bars.Delayed(Area.Center(430, 56, 0, 40));
        var bar = thing.Get<DelayedProgressBar>()!;
        return Of("DelayedProgressBar", thing, Press("Empty", bar.SetEmpty, -155, 140), Press("Half", bar.SetHalf, 0, 140), Press("Full", bar.SetFull, 155, 140));
    }

    static SceneObject Delta()
    {
        var thing = Bars.Delta(Area.Center(430, 56, 0, 40));
        var bar = thing.Get<DeltaProgressBar>()!;
        return Of("DeltaProgressBar", thing, Press("Further", bar.SetOneThirdAndTwoThirds, -115), Press("To the end", bar.SetFull, 115));
    }

    static SceneObject Timer()
    {
        CountdownTimer[] timers = [.. Enum.GetValues<CountdownTimer.Style>().Select(style =>
            new CountdownTimer { timerStyle = style, countdownText = new(Looks.Strong) { Size = 32 }, hasEndText = true, textShownOnEnd = "Time's up!" })];
        return Of("CountdownTimer",
            [.. timers.Select((timer, i) => new SceneObject("Timer") { Area = Area.Center(440, 40, 0, 74 - i * 38), Components = [timer.countdownText, timer] }), Press("5 seconds", Begin)]);

        void Begin()
        {
            foreach (var timer in timers) timer.SetEndTime(Engine.App.Clock.GetUtcNow().UtcDateTime.AddSeconds(5), notifyStart: true);
        }
    }

    static SceneObject Flying()
    {
        var (from, to) = (Icons.Icon("gift", Area.Center(100, 100, -170, 20)), Picture(StreakCoin.Picture, 100, 170, 20));
        var fly = new CoinFlyAnimation
        {
            objectTemplate = new(() => Picture(StreakCoin.Picture, 50)), startPosition = from, target = to,
            maxObjects = 7, minAnimDuration = 0.4f, maxAnimDuration = 0.9f, spread = 30, easeType = Ease.InQuad,
        };
        return Of("CoinFlyAnimation", from, to, new("Coins") { Area = Area.Fill(), Components = [fly] }, Press("Fly", fly.Animate));
    }

    static SceneObject Badge() => Of("BadgeDisplay", new SceneObject("Badges") { Area = Area.Fill(), Components = [new TierBadges()] });

    static SceneObject Claiming()
    {
        ClaimButton button = null!;
        var thing = ClaimButtons.Build(Area.Center(260, 84, 0, 40), () => button.SetClaimed());
        button = thing.Get<ClaimButton>()!;
        button.SetState(ClaimButton.State.Claimable, "Claim");
        return Of("ClaimButton", thing,
            Press("Play", () => button.SetState(ClaimButton.State.NotClaimable, "Play"), -115), Press("Claim", () => button.SetState(ClaimButton.State.Claimable, "Claim"), 115));
    }

    static SceneObject Hovering()
    {
        var thing = StreakCoin.Build(Area.Center(110, 110, 0, 34));
        var coin = thing.Get<HoveringCoin>()!;
        return Of("HoveringCoin", thing, Press("Ping", coin.Ping, -115), Press("Come or go", () =>
        {
            if (thing.Active) coin.Finish();
            else thing.Active = true;
        }, 115));
    }

    static SceneObject Sorting()
    {
        var (gold, violet) = (Sheet(-50, Looks.Accent, new()), Sheet(50, Looks.Edge, new() { HasOwnOrder = true, Order = 2 }));
        var modifier = gold.Add(new SortingModifier { targetCanvas = gold.Get<Canvas>() });
        return Of("SortingModifier", gold, violet, Press("Swap", () =>
            modifier.OverrideSourceCanvas(gold.GetInParents<Canvas>()!.Root, copySortingLayer: true, modifier.sortingOrderModifier == 3 ? 1 : 3, applyImmediately: true)));

        static SceneObject Sheet(float x, Color color, Canvas canvas) => Box(Area.Center(180, 100, x, 34), color, canvas);
    }

    /// <summary>The badges of all tiers. A click lights one; the one that is lit flashes.</summary>
    sealed class TierBadges : Component
    {
        const int Tiers = 5;

        BadgeDisplay[] badges = [];

        protected override void Created()
        {
            badges = [.. Enumerable.Range(0, Tiers).Select(tier => Badges.Of(tier, tellsBonus: true).Spawn(Object, set: badge =>
            {
                (badge.Object.LocalPosition, badge.Object.LocalScale) = (new((tier - Tiers / 2) * 94, 0), new(0.68f));
                badge.onClicked.Add(() => Light(badge));
                badge.Setup(tier == 0, 0.1m * (tier + 1), true, 5 * tier * tier);
            }))];
        }

        void Light(BadgeDisplay lit)
        {
            if (lit.IsHighlighted) lit.Flash();
            else foreach (var badge in badges) badge.SetHighlighted(badge == lit, transitionInstantly: false);
        }
    }
}
