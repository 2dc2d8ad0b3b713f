namespace Pelmora.Engine;

/// <summary>A part that is played several times; what takes no time is played once.</summary>
sealed class Loop : Part
{
    readonly Part part;
    readonly Change[] changes;
    readonly int rounds;
    long now, start;
    int round;

    public Loop(Part part, int rounds)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(rounds, 1);
        this.part = part;
        this.rounds = part.Length > 0 ? rounds : 1;
        changes = [.. part.Changes.Reverse()];
        Length = this.rounds == Timeline.Endless ? Forever : (long)Int128.Min((Int128)part.Length * this.rounds, Forever);
    }

    public override long Round => part.Length;

    public override long Gap => Math.Min(part.Gap, IsLast ? Forever : start + part.Length - now);

    public override IEnumerable<Change> Changes => part.Changes;

    public override Part? Back => part.Back is { } way ? new Loop(way, rounds) : null;

    bool IsLast => round == rounds - 1;

    public override bool Begin(Timeline timeline)
    {
        now = start = round = 0;
        return part.Begin(timeline);
    }

    public override void Move(long time) => part.Move((now = time) - start);

    public override bool Meet(Timeline timeline)
    {
        if (!part.Meet(timeline)) return false;
        if (IsLast || now < start + part.Length) return true;

        start = now;
        round++;
        foreach (var change in changes) change.StartOver();
        return part.Begin(timeline);
    }
}
