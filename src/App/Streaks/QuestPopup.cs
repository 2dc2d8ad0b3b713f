namespace Pelmora.Streaks;

/// <summary>The quest that a level has brought further: what it brings, and a bar that fills.</summary>
static class QuestPopup
{
    const float Width = 470, Height = 150, Left = 146, Right = 34;

    // Until the word of praise has left the place.
    const float Praise = 0.2f;

    public static readonly ComponentReference<QuestProgressAnimation> Reference = new("Streak/Quest progress");

    public static readonly Template<QuestProgressAnimation> Template = new(Build);

    static SceneObject Build()
    {
        QuestProgressAnimation quest = null!;
        var text = new Label(Looks.Strong) { Align = Align.TopRight };
        var track = Bars.Delta(new() { AnchorMin = Vector2.Zero, AnchorMax = Align.BottomRight, Extra = new(-Left - Right, 46), Position = new((Left - Right) / 2, 50) });
        var bar = track.Get<DeltaProgressBar>()!;
        bar.finishedChanging.Add(_ => quest.OnProgressFinishedChanging());
        bar.filled.Add(() => quest.OnProgressFilled());
        var reward = TierParts.Token(Area.At(Align.Left, Align.Center, 104, 104, 76), out var loader);
        var paper = Confetti.Burst(30, (400, 1200));
        var popup = new SceneObject("Quest")
        {
            Area = Area.Center(Width, Height), Alpha = 0,
            Children =
            [
                new("Box") { Area = Area.Fill(), Components = [new Image { Box = new(Looks.Ink.WithAlpha(0.92f)) { Radius = 44, Outline = Looks.Accent, OutlineWidth = 6 } }] },
                new("Paper") { Area = Area.Center(1, 1), Components = [paper] },
                reward,
                new("Caption") { Area = Area.Fill(Left + 4, 24, Right, 80), Components = [new Label(Looks.Caption with { Size = 34 }) { Text = "Quest", Align = Align.TopLeft }] },
                new("Progress") { Area = Area.Fill(Left, 20, Right, 80), Components = [text] },
                track,
            ],
        };
        var animator = Animator.InRealTime(
            new State("Coming", new Timeline().Wait(Praise).Then(popup.ScaleTo(1, 0.3f, Ease.OutBack, from: 0.3f).At(0, popup.FadeTo(1, 0.1f, from: 0))).Then(() => quest.OnAppeared())).To("Here"),
            new State("Here").To("Celebrating", "Complete").To("Leaving", "Disappear"),
            new State("Celebrating", popup.PunchScale(new(0.18f), 0.4f, vibrato: 3).At(0, reward.PunchAngle(16, 0.4f, vibrato: 4)).At(0.05f, () => quest.OnBurstEffect())).To("Here"),
            new("Leaving", popup.ScaleTo(0, 0.22f, Ease.InBack).At(0.1f, popup.FadeTo(0, 0.12f))));
        quest = new()
        {
            progressText = text, progressBar = bar, ownAnimator = animator, rewardLoader = loader, completedBurstPs = paper, delayBeforeDisappear = 0.4f,
            onBurstEffect = new(() => SoundEffects.Play(static sounds => sounds.confettiExplosion)),
        };
        foreach (var part in new Component[] { new CanvasGroup { TakesPointer = false }, animator, quest }) popup.Add(part);
        return popup;
    }
}
