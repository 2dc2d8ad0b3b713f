namespace Pelmora.Game;

/// <summary>How a boss ends: he still holds out for a moment, shaking, while light breaks out of his cracks; then he bursts, and everybody feels it.</summary>
sealed class BossEnd : Component
{
    /// <summary>For how long he holds out; his sound is made for it.</summary>
    public const float Seconds = 0.45f;

    const int Jolts = 3;
    const float Jolt = 0.05f, Swollen = 1.14f, Blow = 0.3f, Weight = 0.6f;

    protected override void Started()
    {
        var boss = Get<Circle>()!;
        (boss.LastStand, boss.LasthitSfx, boss.BurstShake) = (HoldOut, Sounds.BossBeaten, Weight);
    }

    Timeline HoldOut()
    {
        Shake.Hit(Blow);
        Effects.Cracking.Spawn(Object);
        var shaking = new Timeline();
        for (var i = 1; i <= Jolts; i++) shaking.Then(Object.PunchPosition(new(i * Jolt, 0), Seconds / Jolts, vibrato: 5));
        return shaking.At(0, Object.ScaleTo(Object.LocalScale * Swollen, Seconds, Ease.InCubic)).Then(() => Effects.Victory.Spawn(at: Object.Position));
    }
}
