namespace Pelmora.Streaks;

/// <summary>The points that a quest has brought: they jump out of it with some coins. Tokens don't need this, they fly to the others.</summary>
sealed class PointsGained
{
    readonly Label amount = new(Looks.Number with { Size = 84, Color = Looks.Accent, OutlineWidth = 14, Outline = Looks.Ink });
    readonly SceneObject sum = new("Sum") { Area = Area.Fill(), Active = false };

    readonly ParticleSystem coins = new()
    {
        Sprites = [Icons.Sprite("coin")], Bursts = [12], PlaysAtOnce = false, RealTime = true,
        Direction = (35, 145), Speed = (420, 900), Gravity = 200, Drag = 1, Lifetime = (0.8f, 1.1f), Size = (40, 58), SizeOverLife = Confetti.Shrink,
    };

    /// <summary>Makes what shows them, which is seen for a moment only.</summary>
    public SceneObject Build(Area area)
    {
        sum.Add(amount);
        return new("Points gained") { Area = area, Children = [new("Coins") { Area = Area.Center(1, 1), Components = [coins] }, sum] };
    }

    public void Show(int points)
    {
        amount.Text = $"+{points}";
        coins.Play();
        sum.SwitchTo(true).At(0, sum.ScaleTo(1, 0.3f, Ease.OutBack, from: 0.3f)).At(0, sum.FadeTo(1, 0.1f, from: 0)).Wait(0.9f)
            .Then(sum.MoveToY(50, 0.3f, Ease.InQuad).At(0, sum.FadeTo(0, 0.3f))).Then(sum.SwitchTo(false)).InRealTime().Play();
    }
}
