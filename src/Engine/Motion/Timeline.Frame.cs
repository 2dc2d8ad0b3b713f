namespace Pelmora.Engine;

public sealed partial class Timeline : Waitable
{
    static readonly List<Timeline> Played = [];
    static int phase;

    Change[]? changes;
    TaskCompletionSource<bool>? ending;
    long now;
    long? sought;
    bool begun, listed;
    int joined;
    int turn;   // another number whenever something takes it elsewhere, so that a step under way knows that it is void

    static Timeline() => App.OnReset(Played.Clear);

    /// <summary>All values that the timeline changes, the last one first: in this order they are put back.</summary>
    internal Change[] Changes => changes ??= [.. part.Changes.Reverse()];

    /// <summary>Leads all timelines that play through this frame; one that is played meanwhile joins in the next one.</summary>
    internal static void StepAll()
    {
        phase++;
        int count = Played.Count, kept = 0;
        for (var i = 0; i < count; i++)
        {
            var timeline = Played[i];
            timeline.Step();
            if (timeline.IsUnderWay) Played[kept++] = timeline;
            else timeline.Leave();
        }
        Played.RemoveRange(kept, count - kept);
        phase++;
    }

    /// <summary>Shows how things look at a time of the timeline, from where they are now.</summary>
    internal void Show(float seconds)
    {
        Prepare();
        turn++;
        sought = Math.Min(Part.Span(seconds), part.Length);
        try
        {
            Go(sought.Value);
        }
        finally
        {
            sought = null;
        }
    }

    /// <summary>Whether a whole round was played. <see cref="Progress"/> is rounded, and says so a little too early for the last callbacks.</summary>
    internal bool HadRound => begun && now >= part.Round;

    internal void Advance(float seconds) => Go(Part.Span(seconds));

    /// <summary>Whether a part must not begin yet.</summary>
    internal bool Holds(Part part) => part is Call && sought == now;

    /// <summary>Makes a callback; answers whether the step goes on after it.</summary>
    internal bool Run(Action call)
    {
        if (sought is not null) return true;
        var before = turn;
        try
        {
            call();
        }
        catch (Exception error)
        {
            Log.Exception(error, Home);
        }
        return turn == before && !IsLost;
    }

    // The object to which the timeline belongs.
    SceneObject? Home => ObjectOf(owner) ?? ObjectOf(Changes.LastOrDefault()?.Target);

    bool IsLost => owner is IMortal { IsDestroyed: true } || Changes.Length > 0 && Array.TrueForAll(Changes, static change => change.IsLost);

    bool Moves(object thing) => Array.Exists(Changes, change => change.Target == thing || ObjectOf(change.Target) == thing);

    static SceneObject? ObjectOf(object? thing) => thing as SceneObject ?? (thing as Component)?.Object;

    void Prepare()
    {
        foreach (var change in Changes) change.Prepare();
        (now, begun) = (0, false);
    }

    void Join()
    {
        joined = phase;
        if (!listed) Played.Add(this);
        listed = true;
    }

    void Leave()
    {
        listed = playing = false;
        ending?.SetResult(true);
        ending = null;
    }

    void Step()
    {
        if (IsLost) Kill();
        if (!playing || joined == phase || App.Cover is not null && (Home is not { } home || !App.Runs(home))) return;
        var delta = realTime ? Time.RealDelta : Time.Delta;
        if (delta <= 0) return;
        try
        {
            Advance(delta);
        }
        catch (Exception error)
        {
            Log.Exception(error, Home);
            Kill();
        }
    }

    // From moment to moment, and then the rest of the way.
    void Go(long left)
    {
        if (!begun)
        {
            begun = true;
            if (!part.Begin(this)) return;
        }
        for (long gap; (gap = part.Gap) <= left; left -= gap)
        {
            part.Move(now += gap);
            if (!part.Meet(this)) return;
        }
        if (left > 0) part.Move(now = Math.Min(now + left, part.Length));
    }
}
