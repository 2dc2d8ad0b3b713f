using Pelmora.Dashboard;

namespace Pelmora.Messages;

/// <summary>By how much more points count now: the badge strikes, stays for a moment and flies to its place on the dashboard.</summary>
static class MultiplierWindow
{
    const float Large = 2.6f, Below = -300;

    public static readonly Template<ActivateMultiplierWindow> Template = new(Build);

    static SceneObject Build()
    {
        ActivateMultiplierWindow window = null!;
        SceneObject party = Icons.Icon("party-power", Area.Center(330, 330, 0, Reveal.Y)), light = Reveal.Light();
        var (amount, veil) = (MultiplierBadge.Amount(size: 88), new Image { Material = Reveal.Veil() });
        var scale = new SceneObject("Size") { Area = Area.Fill(), LocalScale = new(Large), Children = [MultiplierBadge.Build(Area.Fill(), amount)] };
        var badge = new SceneObject("Badge") { Area = Area.Center(MultiplierBadge.Size.X, MultiplierBadge.Size.Y, 0, Reveal.Y), Active = false, Children = [scale] };
        var told = Looks.Title.Label("More points for every bar!", Area.Center(1000, 100, 0, Reveal.Y + Below));
        var logIn = Looks.Strong.Label("Log in to earn", Area.Center(1000, 60, 0, Reveal.Y + Below - 100));
        var animator = Animator.InRealTime(
            new State("Coming", party.ScaleTo(1, 0.35f, Ease.OutBack, from: 0.4f).At(0, light.FadeTo(1, 0.3f, from: 0)).At(0, told.SwitchTo(false))).To("Waiting"),
            new State("Waiting", party.PunchAngle(8, 0.6f, vibrato: 6).Wait(0.35f).Repeat()).To("Striking", "Activated"),
            new State("Striking", party.ScaleTo(0, 0.18f, Ease.InBack)
                .At(0.12f, badge.SwitchTo(true)).At(0.12f, badge.ScaleTo(1, 0.22f, Ease.InCubic, from: 2.4f)).At(0.12f, badge.FadeTo(1, 0.12f, from: 0))
                .At(0.34f, () => SoundEffects.Play(sounds => sounds.applyMultiplier))
                .At(0.34f, badge.PunchAngle(-6, 0.45f, vibrato: 5))
                .At(0.4f, told.SwitchTo(true)).At(0.4f, told.ScaleTo(1, 0.3f, Ease.OutBack, from: 0.5f))
                .At(1.9f, told.FadeTo(0, 0.2f)).At(1.9f, light.FadeTo(0, 0.2f))
                .Then(() => window.OnDismissAnimationEvent())).To("Leaving"),
            new State("Leaving")); // All stays as it is while the badge flies.
        window = new()
        {
            animator = animator, canvas = new() { Order = Layers.RevealOrder }, multiplierText = amount, logInToEarnText = logIn,
            badge = badge, badgeScale = scale, blurredBackground = veil,
        };
        return new("Multiplier")
        {
            Layer = Layers.Overlay,
            Components = [new PopOut { Panel = badge }, window.canvas, window, animator],
            Children = [Reveal.Ground(veil), light, party, told, logIn, badge],
        };
    }
}
