namespace Pelmora.Engine;

/// <summary>Counts the particles that come: in bursts and at a rate, once or round after round.</summary>
struct Supply
{
    const float BeforeStart = -1;
    float time;   // since the start, or since that of this round
    float owed;   // the part of a particle that the rate has brought so far

    /// <summary>Whether any are still to come.</summary>
    public bool Lasts { get; private set; }

    public void Begin() => (Lasts, time, owed) = (true, BeforeStart, 0.5f);

    public void End() => Lasts = false;

    /// <summary>How many come within the next seconds. A round, and the time in which they come at the rate, is as long as <paramref name="length"/>.</summary>
    public int Take(float seconds, Burst[] bursts, float rate, float length, bool loops)
    {
        var before = time;
        time = before < 0 ? 0 : before + seconds;
        owed += rate * (loops ? time - MathF.Max(before, 0) : MathF.Min(time, length) - Math.Clamp(before, 0, length));
        var due = (int)owed;
        owed -= due;
        for (; loops && time >= length; time -= length)
        {
            foreach (var burst in bursts) due += burst.CountBy(length) - burst.CountBy(before);
            before = BeforeStart;
        }
        Lasts = loops || rate > 0 && time < length;
        foreach (var burst in bursts)
        {
            due += burst.CountBy(time) - burst.CountBy(before);
            Lasts |= burst.CountBy(time) < burst.Total;
        }
        return due;
    }
}
