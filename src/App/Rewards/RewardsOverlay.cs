using Pelmora.Streaks;

namespace Pelmora.Rewards;

/// <summary>
/// What a level has earned, above all scenes: party power on the left, the balance on the right, the points between them. It lies
/// around the game, which goes on meanwhile, and only its button takes the pointer.
/// </summary>
static class RewardsOverlay
{
    /// <summary>How far below the upper edge the cards on both sides are: beside the stages of the game, which they never touch.</summary>
    public const float Side = -300;

    /// <summary>The files of the pictures that the overlay needs.</summary>
    public static IEnumerable<string> Pictures => [Coins.Picture, Rays.Picture, Confetti.Picture, .. Icons.Files, .. Game.Bits.Pictures, StreakCoin.Picture];

    public static readonly Template Template = new(Build);

    static SceneObject Build()
    {
        var (earned, balance) = (new EarnedPanel(), new BalanceCard());
        SceneObject coins = Spot("Coins"), praise = Spot("Praise");
        var canvas = new SceneObject("Tovra SDK - Game Canvas")
        {
            Layer = Layers.Overlay,
            Components = [new Canvas { FillsWindow = true }, new TellsWhyNothing()],
            Children =
            [
                new("Cards") { Area = Area.Fill(), Components = [new UnseenOnDashboard()], Children = [PartyPowerCard.Build(), balance.Build(), StreakResults.Build()] },
                NewsPlace.Build(praise, coins, earned.Build(), praise),
                QuoteCard.Build(),
            ],
        };
        canvas.Add(new PointsAnimation
        {
            Canvas = canvas, ParticleSpawnPoint = coins, TextUI = praise, RewardTiers = Celebration.Tiers,
            ownAnimator = earned.Animator, PopupPanel = earned.Panel, PointsEarned_Slots = earned.Slots,
            PreMultiplierPointsEarned = earned.Points, MultiplierText = earned.Multiplier, PostMultiplierPointsEarned = earned.Result,
            TotalPointsUI = balance.Object, PointsDisplay = balance.Card, NumPoints = balance.Number, CashOutProgress = balance.Progress,
            TotalPointsAnim = balance.Animator, PointEffectsAnim = balance.Animator, canCashOutAnim = balance.Animator,
        });
        return canvas;
    }

    static SceneObject Spot(string name) => new(name) { Area = Area.Center(1, 1) };
}
