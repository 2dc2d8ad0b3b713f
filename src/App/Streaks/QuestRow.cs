using static TovraSDK.IndividualQuestConfig;

namespace Pelmora.Streaks;

/// <summary>A quest: its reward, what to do and how far it is, and the button that plays or claims.</summary>
static class QuestRow
{
    public const float Height = 116;

    const float Left = 132, ButtonWidth = 224;

    static readonly Color ground = Looks.Card.Fill, done = Looks.Above;

    public static readonly Template<QuestDisplay> Template = new(() =>
    {
        QuestDisplay quest = null!;
        var (text, progress) = (new Label(Looks.Strong) { Align = Align.Left, Size = 33, SmallestSize = 22 }, new Label(Looks.Strong with { OutlineWidth = 8, Outline = Looks.Ink }) { Size = 26 });
        var bar = Bars.Delta(new() { AnchorMin = Align.BottomLeft, AnchorMax = Align.BottomRight, Extra = new(-Left - ButtonWidth - 46, 36), Position = new((Left - ButtonWidth - 46) / 2, 34) });
        bar.Add(new("Progress") { Area = Area.Fill(), Components = [progress] });
        var reward = TierParts.Token(Area.At(Align.Left, Align.Center, 92, 92, 68), out var loader);
        var taken = new Image { Box = new(done.WithAlpha(0.55f)) { Radius = 46 }, TakesPointer = false };
        var button = ClaimButtons.Build(Area.At(Align.Right, Align.Right, ButtonWidth, 84, -18, 4), () => quest.OnClaimButtonClicked());
        var ad = Icons.Icon("ad", Area.At(Align.TopLeft, Align.Center, 52, 52, 10, -8));
        var claim = button.Add(new QuestClaimButton { claimButton = button.Get<ClaimButton>()!, adIconElements = [ad] });
        button.Add(ad);
        ad.Active = false;
        var paper = Confetti.Burst(22, (500, 1200));
        var gain = new PointsGained();
        var back = new Image { Box = new(Color.White) { Radius = 28 } };
        quest = new()
        {
            questClaimButton = claim, rewardLoader = loader, descriptionText = text, progressText = progress, progressBar = bar.Get<DeltaProgressBar>()!,
            backgroundImage = back, darkenRewardFrameImage = taken, alphaText = [text, progress], progressOverlayFill = bar.Find("Fills/Full")!.Get<Image>(),
            unclaimedColorScheme = new(ground, Looks.Accent, 1), claimedColorScheme = new(done, Color.Parse("#2CC583"), 0.65f),
            questSuccessfullyClaimed = new(result =>
            {
                paper.Play();
                if (result.Reward is RewardType.PlayerPoints or RewardType.StreakPoints) gain.Show(result.RewardAmount);
                SoundEffects.Play(static sounds => sounds.confettiExplosion);
            }),
        };
        return new("Quest")
        {
            Area = Area.Center(1000, Height),
            Components = [back, quest],
            Children =
            [
                reward,
                new("Taken") { Area = Area.At(Align.Left, Align.Center, 92, 92, 68), Active = false, Components = [taken], Children = [Icons.Icon("check", Area.Fill(18))] },
                new("Text") { Area = Area.Fill(Left, 12, ButtonWidth + 46, 56), Components = [text] },
                bar, button, gain.Build(Area.Fill(Left, 0, ButtonWidth + 46, 0)),
                new("Paper") { Area = Area.At(Align.Right, Align.Center, 1, 1, -ButtonWidth / 2), Components = [paper] },
            ],
        };
    });
}
