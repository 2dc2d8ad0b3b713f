namespace Pelmora.Streaks;

/// <summary>How the player comes to a higher tier: the mascot swells into a flash, and is another one when that fades.</summary>
static class TierUp
{
    const float Swell = 1.25f, Rising = 0.24f, Settling = 0.5f;

    /// <param name="mascot">The place of the mascot.</param>
    /// <param name="flash">The light over it, which can't be seen.</param>
    /// <param name="change">Shows the new tier.</param>
    public static Timeline Of(SceneObject mascot, SceneObject flash, Action change)
    {
        var size = mascot.LocalScale.X;
        return mascot.ScaleTo(size * Swell, Rising, Ease.InQuad).At(0, flash.FadeTo(1, Rising, Ease.InQuad))
            .Then(change).Then(static () => SoundEffects.Play(static sounds => sounds.partyPowerExplosion))
            .Then(mascot.ScaleTo(size, Settling, Ease.OutBack).At(0, flash.FadeTo(0, Settling, Ease.OutQuad)));
    }
}
