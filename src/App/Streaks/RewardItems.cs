namespace Pelmora.Streaks;

/// <summary>The rewards of quests: as they lie in the list, and as they fly from there. What a claim gives is up to the back end's <c>QuestClaim</c>.</summary>
static class RewardItems
{
    const float Size = 96;
    const string Flame = "art/streak/token.png", Calendar = "art/streak/keep.png";

    static readonly TextStyle number = new(36, Looks.Text) { Bold = true, OutlineWidth = 9, Outline = Looks.Ink };

    public static readonly ComponentReference<QuestRewardDisplay>
        Token = new("Streak/Token"), StreakPoints = new("Streak/Streak points"), Points = new("Streak/Points"), KeptStreak = new("Streak/Kept streak");

    public static void Register()
    {
        Register(Token, () => Build(Flame));
        Register(StreakPoints, () => Build(StreakCoin.Picture));
        Register(Points, () => Build("art/icon/coin.png"));
        Register(KeptStreak, () => Build(Calendar, new KeptStreakWindowSpawner { keptStreakWindowTemplate = KeptStreakPopup.Template }));
    }

    static void Register(ComponentReference<QuestRewardDisplay> reference, Func<SceneObject> build) => Assets.Register(reference.RuntimeKey, new Template<QuestRewardDisplay>(build));

    static SceneObject Build(string picture, KeptStreakWindowSpawner? popup = null)
    {
        var (canvas, amount) = (new Canvas(), new Label(number) { SmallestSize = 20 });
        SceneObject[] tiers = [.. Enumerable.Range(0, 5).Select(Glow)];
        var trail = new ParticleSystem
        {
            Sprites = [Game.Bits.Spark], Colors = [Looks.Accent, Color.White], Rate = 40, PlaysAtOnce = false, RealTime = true,
            Lifetime = (0.25f, 0.5f), Speed = (10, 60), Direction = (0, 360), Size = (14, 34), SizeOverLife = Confetti.Shrink,
        };
        var image = Icons.Picture("Picture", picture, Area.Fill());
        var moving = Animator.InRealTime(new State("Still").To("Moving", "Moving"), new("Moving", image.ScaleTo(1.15f, 0.25f, Ease.OutBack)));
        var reward = new QuestRewardDisplay
        {
            ownCanvas = canvas, rewardAmountText = amount, sortingModifier = new() { targetCanvas = canvas }, activeTierEffects = tiers,
            onCreatedAsMovingReward = new(() => moving.Fire("Moving"), trail.Play),
            onCreatedAsClaimedQuestReward = new(() => image.PunchScale(new(0.3f), 0.5f, vibrato: 2).InRealTime().Play()),
            onClaimed = popup is null ? new() : new(popup.SetRewardContext),
            onRewardSequenceComplete = popup is null ? new() : new(popup.Spawn),
        };
        Component[] parts = [canvas, reward.sortingModifier, reward, moving, trail];
        return new("Reward")
        {
            Area = Area.Center(Size, Size),
            Components = popup is null ? parts : [.. parts, popup],
            Children = [.. tiers, image, new("Amount") { Area = Area.Bottom(12, Size + 20, 44), Components = [amount] }],
        };
    }

    /// <summary>The light behind a token, in the colour of a tier.</summary>
    static SceneObject Glow(int tier) => new("Glow")
    {
        Active = false, Area = Area.Center(Size * 1.9f, Size * 1.9f), Alpha = 0.55f,
        Components = [new Image { Sprite = Game.Bits.Glow, Color = Tiers.ColorOf(tier), TakesPointer = false }],
    };
}
