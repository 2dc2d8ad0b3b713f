namespace Pelmora.Bench;

/// <summary>
/// Watches how the target turns, and whether it gets faster or slower, and presses when a gap will come by: a little too early or
/// too late. Waits for a wide gap at first and puts up with a narrower one later, as people do.
/// </summary>
/// <param name="seed">The start of the player's chance.</param>
/// <param name="error">The seconds by which the player misses the right moment, 19 times of 20 at most.</param>
sealed class AimingPlayer(int seed, float error) : SimulatedPlayer(seed)
{
    // Seconds: from the decision to the press, and from the press to the hit.
    const float Reaction = 0.12f, Flight = 0.08f, Ahead = Reaction + Flight;

    // Degrees between two knives that just don't touch; seconds that a gap should leave on both sides, and that the player waits for it.
    const float KnifeWidth = 6, Ease = 0.15f, Patience = 4;

    // A jerk is noticed, but not at once.
    const float Notice = 0.2f, MostChange = 1200;

    float before, seenAt, speed, change, waitingSince;
    float? press;

    public override bool Throws(float now, float angle, ReadOnlySpan<float> knives)
    {
        Watch(now, angle);
        if (press is null && IsGood(knives, now - waitingSince)) press = now + MathF.Max(0, Reaction + Error(error));
        if (press is not { } moment || now < moment) return false;
        (press, waitingSince) = (null, now);
        return true;
    }

    void Watch(float now, float angle)
    {
        var time = MathF.Max(now - seenAt, 1f / 60);
        var turned = MathF.IEEERemainder(angle - before, 360) / time;
        change = float.Lerp(change, Math.Clamp((turned - speed) / time, -MostChange, MostChange), Notice);
        (before, seenAt, speed) = (angle, now, turned);
    }

    bool IsGood(ReadOnlySpan<float> knives, float waited)
    {
        var (turn, speedThen) = (speed * Ahead + change * Ahead * Ahead / 2, speed + change * Ahead);
        float passed = 180, coming = 180;
        foreach (var knife in knives)
        {
            var place = MathF.IEEERemainder(knife + turn, 360);
            if (place * speedThen > 0) passed = MathF.Min(passed, MathF.Abs(place));
            else coming = MathF.Min(coming, MathF.Abs(place));
        }
        var room = (MathF.Min(passed, coming) - KnifeWidth) / MathF.Max(MathF.Abs(speedThen), 30);
        return room > Ease || coming <= passed && room > Ease * (1 - waited / Patience);
    }
}
