using Pelmora.Messages;

namespace Pelmora.Streaks;

/// <summary>The streak points, when they can be collected, and the button that does so.</summary>
static class StreakPointsCard
{
    const float Height = 164, ButtonWidth = 316;

    static readonly ButtonStyle locked = Looks.GoButton with { Box = new(Color.Parse("#A79BDD")) { FillBelow = Color.Parse("#8A7DC6"), Radius = 32, Shadow = Color.Parse("#4B3F86"), ShadowOffset = new(0, -8) } };

    /// <summary>The card; it tells of each press on its button, of points that are collected, and when they can be from now on.</summary>
    public static SceneObject Build(Action collect, Action claimed, Action timeIsOver, out Label points, out CountdownTimer timer, out StreakPointClaimButton claim)
    {
        points = new(Looks.Number with { Size = 66 }) { Align = Align.Left };
        timer = new()
        {
            countdownText = new(Looks.Strong) { Align = Align.Left, Size = 32 }, timerStyle = CountdownTimer.Style.TwoMostSignificant, hasEndText = true, textShownOnEnd = "now!",
            onTimerEnd = new(timeIsOver),
        };
        var button = Button(collect, claimed, out claim);
        return new("Streak points")
        {
            Area = Area.Center(1000, Height),
            Components = [new Image { Box = Looks.Card }],
            Children =
            [
                new("Coin") { Area = Area.At(Align.Left, Align.Center, 112, 112, 86), Components = [new Image { Sprite = Assets.Sprite(StreakCoin.Picture), TakesPointer = false }] },
                Line("Points", 74, 26, new("Number") { Area = Area.Center(10, 74), Components = [points, new PopWithText(), new FitToContent { Width = true, Height = false }] }, Word.Of(new(Looks.Caption) { Text = "streak points" })),
                Line("When", 44, -38, Word.Of(new(Looks.Caption) { Text = "Next collection:" }), new("Time") { Area = Area.Center(10, 44), Components = [timer.countdownText, timer, new FitToContent { Width = true, Height = false }] }),
                button,
            ],
        };
    }

    static SceneObject Line(string name, float height, float y, params SceneObject[] words) => new(name)
    {
        Area = Area.At(Align.Left, Align.Left, 470, height, 164, y),
        Components = [new Row { Spacing = 14, Align = Align.Left }],
        Children = words,
    };

    static SceneObject Button(Action collect, Action claimed, out StreakPointClaimButton claim)
    {
        StreakPointClaimButton logic = null!;
        var button = ClaimButtons.Build("Collect", locked, Area.At(Align.Right, Align.Right, ButtonWidth, 112, -28), () =>
        {
            logic.OnClaimButtonPressed();
            collect();
        });
        var gleam = new SceneObject("Gleam") { Area = Area.Center(60, 220, -260), LocalAngle = 18, Components = [new Image { Box = new(Color.White.WithAlpha(0.55f)), TakesPointer = false }] };
        var shining = Animator.InRealTime(
            new State("Dull").To("Shining", "Shining"),
            new State("Shining", gleam.MoveToX(260, 0.7f, Ease.InOutSine, from: -260).Wait(1.8f).Repeat()).To("Dull", "Shining", false));
        claim = logic = new()
        {
            ownButton = button.Get<ClaimButton>()!, lockDisplay = Lock(out var lockThing), ownAnimator = shining, redeemTovraPointWindowTemplate = GiftWindow.Template,
            clickSound = Assets.Sound("sound/confirm.wav"), rejectSound = Assets.Sound("sound/locked.wav"), soundEffectsChannel = new(), onStreakPointsClaimed = new(claimed),
        };
        button.Add(new("Gleams") { Area = Area.Fill(), Components = [new Mask { Radius = 32 }], Children = [gleam] });
        button.Add(new("Caption") { Area = Area.Fill(96, 8, 20, 8), Components = [new Label(Looks.GoButton.Caption) { Text = "Collect", SmallestSize = 24 }] });
        button.Add(lockThing);
        button.Add(shining);
        button.Add(logic);
        return button;
    }

    /// <summary>A lock that jumps off when it opens; below it lies the coin.</summary>
    static LockDisplay Lock(out SceneObject thing)
    {
        SceneObject icon = Icons.Icon("lock", Area.Fill()), coin = new("Coin") { Area = Area.Fill(), Alpha = 0, Components = [new Image { Sprite = Assets.Sprite(StreakCoin.Picture), TakesPointer = false }] };
        LockDisplay display = null!;
        var animator = Animator.InRealTime(
            new State("Locked").To("Jiggling", "Jiggle").To("Opening", "Unlocked"),
            new State("Jiggling", icon.PunchAngle(16, 0.45f, vibrato: 6)).To("Locked"),
            new State("Opening", new Timeline().Then(() => display.OnUnlockStarted()).Then(icon.PunchAngle(14, 0.25f, vibrato: 4))
                .Then(() => display.OnUnlockLoopMovingUp()).Then(icon.MoveToY(60, 0.25f, Ease.OutQuad).At(0, icon.FadeTo(0, 0.25f)).At(0, coin.FadeTo(1, 0.15f)).At(0, coin.ScaleTo(1, 0.35f, Ease.OutBack, from: 0.3f)))).To("Closing", "Unlocked", false),
            new State("Closing", coin.FadeTo(0, 0.15f).At(0, icon.MoveToY(0, 0.2f, Ease.InQuad)).At(0, icon.FadeTo(1, 0.15f))).To("Locked"));
        display = new() { locked = true, ownAnimator = animator };
        thing = new("Lock") { Area = Area.At(Align.Left, Align.Center, 66, 66, 60), Components = [animator, display], Children = [coin, icon] };
        return display;
    }
}
