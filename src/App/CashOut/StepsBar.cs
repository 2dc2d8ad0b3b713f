namespace Pelmora.CashOut;

/// <summary>How far the player has come: a row of signs, of which the next one lights up. What is behind them has a tick.</summary>
sealed class StepsBar : Component
{
    public const int SignIn = 0, Platform = 1, Currency = 2, Confirmation = 3, Done = 4;

    const float Size = 76, Gap = 40, Seconds = 0.25f;

    static readonly (string Icon, string Text)[] steps = [("profile", "Sign in"), ("cash-out", "Where to"), ("coin", "What you get"), ("mail", "Confirm"), ("check", "Cashed out")];

    readonly Label caption = new(Looks.WallCaption with { Size = 34, Bold = true });
    readonly List<SceneObject> signs = [];

    public SceneObject Build(Area area)
    {
        signs.AddRange(steps.Select(step => Sign(step.Icon)));
        return new("Steps")
        {
            Area = area,
            Components = [this],
            Children =
            [
                new("Signs") { Area = Area.Top(-Size / 2, 700, Size), Components = [new Row { Spacing = Gap }], Children = [.. signs] },
                new("Caption") { Area = Area.Top(-Size - 36, 700, 50), Components = [caption] },
            ],
        };
    }

    protected override void Enabled() => TovraSDK.CashOut.OnPendingLightning += WaitForWallet;

    protected override void Disabled() => TovraSDK.CashOut.OnPendingLightning -= WaitForWallet;

    /// <summary>Shows the way from its beginning, which for a guest is signing in.</summary>
    public void Begin(bool signsIn)
    {
        signs[0].Active = signsIn;
        Show(signsIn ? SignIn : Platform, seconds: 0);
    }

    /// <summary>Lights up a step.</summary>
    public void Show(int step, float seconds = Seconds)
    {
        caption.Text = steps[step].Text;
        for (var i = 0; i < signs.Count; i++)
        {
            var (ground, icon, tick) = (signs[i].Get<Image>()!, signs[i].Children[0], signs[i].Children[1]);
            var (isDone, isNext) = (i < step || step == Done, i == step && step != Done);
            ground.TintTo(isDone ? Looks.GoButton.Box.Fill : isNext ? Looks.Accent : Looks.Ink.WithAlpha(0.45f), seconds)
                .At(0, icon.FadeTo(isDone ? 0 : isNext ? 1 : 0.55f, seconds))
                .At(0, tick.FadeTo(isDone ? 1 : 0, seconds))
                .At(0, signs[i].ScaleTo(isNext ? 1.15f : 1, seconds, Ease.OutBack))
                .InRealTime().Play();
        }
    }

    // The player still has to hand the invoice to a wallet.
    void WaitForWallet() => Show(Confirmation);

    static SceneObject Sign(string icon)
    {
        var tick = Icons.Icon("check", Area.Fill(14));
        tick.Alpha = 0;
        return new(icon)
        {
            Area = Area.Center(Size, Size),
            Components = [new Image { Box = new(Color.White) { Radius = Size / 2 }, TakesPointer = false }],
            Children = [Icons.Icon(icon, Area.Fill(12)), tick],
        };
    }
}
