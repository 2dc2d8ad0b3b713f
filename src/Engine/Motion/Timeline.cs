namespace Pelmora.Engine;

/// <summary>
/// Movements, pauses and callbacks in time. It does nothing until it is played or placed inside another.
/// Each word applies to all that stands before it: <c>a.Then(b).Repeat(3).Then(c)</c> plays a and b three times, then c.
/// </summary>
public sealed class Timeline : Waitable
{
    /// <summary>A number of rounds that never ends.</summary>
    public const int Endless = int.MaxValue;

    static readonly List<Timeline> played = [];
    static int phase = 1;

    Part part;
    Change[]? changes;
    object? owner;
    long now;
    long? sought;
    int joined;   // in which phase it was played; 0 when it isn't among those played
    int turn;     // another number whenever something takes it elsewhere, so that a step under way knows that it is void
    bool realTime, playing, begun, killed;

    static Timeline() => App.OnReset(played.Clear);

    /// <summary>An empty timeline, to be filled.</summary>
    public Timeline() : this(new Track()) { }

    internal Timeline(Part part) => this.part = part;

    // What it is made of.

    /// <summary>Leads any number to a value, from where it stands or from a given start.</summary>
    public static Timeline Change(Func<float> read, Action<float> write, float to, float seconds,
        Func<float, float>? ease = null, float? from = null) =>
        Lead(null, read, write, to, seconds, ease, from);

    /// <summary>Leads any colour to another, from what it is or from a given start.</summary>
    public static Timeline Change(Func<Color> read, Action<Color> write, Color to, float seconds,
        Func<float, float>? ease = null, Color? from = null) =>
        Lead(null, read, write, to, seconds, ease, from);

    /// <summary>Leads a value of something that may be destroyed; then the timeline ends.</summary>
    internal static Timeline Lead(IMortal? target, Func<float> read, Action<float> write, float to, float seconds, Func<float, float>? ease, float? from) =>
        new(new Change<float>(read, write, (start, t) => float.Lerp(start, to, t), seconds, ease) { Target = target, From = from });

    /// <inheritdoc cref="Lead(IMortal?, Func{float}, Action{float}, float, float, Func{float, float}?, float?)"/>
    internal static Timeline Lead(IMortal? target, Func<Color> read, Action<Color> write, Color to, float seconds, Func<float, float>? ease, Color? from) =>
        new(new Change<Color>(read, write, (start, t) => Color.Mix(start, to, t), seconds, ease) { Target = target, From = from });

    /// <summary>The length in seconds; of what repeats, the length of one round.</summary>
    public float Length => (float)(part.Round / 1e9);

    /// <summary>Adds a timeline that begins when all before it has ended.</summary>
    public Timeline Then(Timeline next) => Add(part.Length, next.Give());

    /// <summary>Calls a method when all before has ended: as the last word, on completion.</summary>
    public Timeline Then(Action call) => Add(part.Length, new Call(call));

    /// <summary>Adds a timeline that begins at a time of its own, beside the rest.</summary>
    public Timeline At(float seconds, Timeline other) => Add(Part.Span(seconds), other.Give());

    /// <summary>Calls a method at a time.</summary>
    public Timeline At(float seconds, Action call) => Add(Part.Span(seconds), new Call(call));

    /// <summary>
    /// Tells when a stretch of time begins (true) and ends (false). If the timeline pauses or is killed meanwhile, that ends it, too, and
    /// it begins again when the timeline goes on.
    /// </summary>
    public Timeline Between(float start, float end, Action<bool> tell) => Add(Part.Span(start), new Stretch(end - start, tell));

    /// <summary>Adds a pause at the end.</summary>
    public Timeline Wait(float seconds)
    {
        Open().Wait(Part.Span(seconds));
        return this;
    }

    /// <summary>Lets all before begin some seconds later.</summary>
    public Timeline Delay(float seconds)
    {
        var late = new Track();
        late.Add(Part.Span(seconds), part);
        return Become(late);
    }

    /// <summary>Adds the same way back; callbacks are made on the way there only.</summary>
    public Timeline AndBack() => part.Back is { } back ? Add(part.Length, back) : this;

    /// <summary>Plays all before several times, or without end.</summary>
    public Timeline Repeat(int rounds = Endless) => Become(new Loop(part, rounds));

    /// <summary>
    /// Says to whom the timeline belongs: an object, a component or any id for <see cref="KillAll"/>.
    /// It ends silently with its owner, as it does with all that it moves.
    /// </summary>
    public Timeline OwnedBy(object owner)
    {
        this.owner = owner;
        return this;
    }

    /// <summary>Lets the timeline follow real time instead of game time, and so go on while the game is paused.</summary>
    public Timeline InRealTime(bool on = true)
    {
        realTime = on;
        return this;
    }

    Timeline Add(long start, Part added)
    {
        Open().Add(start, added);
        return this;
    }

    Track Open()
    {
        if (part is Track) Become(part);
        else Delay(0);
        return (Track)part;
    }

    Timeline Become(Part whole)
    {
        if (IsUnderWay) throw new InvalidOperationException("A timeline can't be changed while it plays.");
        Pause();
        (part, changes, begun) = (whole, null, false);
        return this;
    }

    Part Give()
    {
        if (killed) throw new InvalidOperationException("This timeline already lies in another one, or was killed.");
        Kill();
        return part;
    }

    // How it is played.

    /// <summary>Whether the timeline is being played; false while it is paused.</summary>
    public bool IsPlaying => playing && !IsOver;

    /// <summary>How much of the timeline has been played, in rounds: past 1 from the second round on.</summary>
    public float Progress => part.Round > 0 ? (float)((double)now / part.Round) : begun ? 1 : 0;

    /// <summary>
    /// Whether a routine that waits for the timeline goes on waiting: until it has ended or was killed, through pauses too.
    /// </summary>
    public override bool KeepWaiting => IsUnderWay;

    // Begun and not at its end, or about to begin.
    bool IsUnderWay => !killed && (playing || begun) && !IsOver;

    bool IsOver => begun && now >= part.Length && part.Gap == Part.Forever;

    /// <summary>
    /// Lets the timeline begin in the next step of all timelines, or go on after a pause. One that has ended is played anew, from
    /// where things are now.
    /// </summary>
    public Timeline Play()
    {
        if (killed || IsPlaying) return this;
        if (!begun || IsOver) Prepare();
        turn++;
        playing = true;
        if (joined == 0) played.Add(this);
        joined = phase;
        Turned?.Invoke(true);
        return this;
    }

    /// <summary>Stops the timeline where it is; <see cref="Play"/> goes on from there.</summary>
    public void Pause()
    {
        turn++;
        if (playing) Turned?.Invoke(false);
        playing = false;
    }

    /// <summary>Puts what the timeline has moved back to where it was, and stops there; what turned by rounds goes back by one.</summary>
    public Timeline Rewind()
    {
        Pause();
        foreach (var change in Changes) change.Undo();
        (now, begun) = (0, false);
        return this;
    }

    /// <summary>Goes to the end at once and makes all callbacks on the way; what has no end is killed.</summary>
    public void Complete()
    {
        if (killed || IsOver) return;
        if (IsLost || part.Length == Part.Forever)
        {
            Kill();
            return;
        }
        if (!begun) Prepare();
        turn++;
        Go(part.Length - now);
    }

    /// <summary>Ends the timeline where it is, without callbacks; it can't be played again.</summary>
    public void Kill()
    {
        Pause();
        killed = true;
    }

    /// <summary>Kills all timelines that were played and belong to an owner or id, or that move an object.</summary>
    public static void KillAll(object owner)
    {
        foreach (var timeline in played)
        {
            if (owner.Equals(timeline.owner) || timeline.Moves(owner)) timeline.Kill();
        }
    }

    // A frame.

    /// <summary>Leads all timelines that play through this frame; one that is played meanwhile joins in the next one.</summary>
    internal static void StepAll()
    {
        phase++;
        int count = played.Count, kept = 0;
        for (var i = 0; i < count; i++)
        {
            var timeline = played[i];
            timeline.Step();
            if (timeline.IsUnderWay) played[kept++] = timeline;
            else (timeline.playing, timeline.joined) = (false, 0);
        }
        played.RemoveRange(kept, count - kept);
        phase++;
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

    // The object to which the timeline belongs.
    SceneObject? Home => ObjectOf(owner) ?? ObjectOf(Changes.LastOrDefault()?.Target);

    bool IsLost => owner is IMortal { IsDestroyed: true } || Changes.Length > 0 && Array.TrueForAll(Changes, static change => change.IsLost);

    bool Moves(object thing) => Array.Exists(Changes, change => change.Target == thing || ObjectOf(change.Target) == thing);

    static SceneObject? ObjectOf(object? thing) => thing as SceneObject ?? (thing as Component)?.Object;

    // The way through its parts.

    /// <summary>All values that the timeline changes, the last one first: in this order they are put back.</summary>
    internal Change[] Changes => changes ??= [.. part.Changes.Reverse()];

    /// <summary>Raised when the timeline goes on (true) and when it pauses (false), for what lasts just then.</summary>
    internal event Action<bool>? Turned;

    /// <summary>Whether a whole round was played. <see cref="Progress"/> is rounded, and says so a little too early for the last callbacks.</summary>
    internal bool HadRound => begun && now >= part.Round;

    internal void Advance(float seconds) => Go(Part.Span(seconds));

    /// <summary>
    /// Goes to a time, from where things are now, without making the callbacks on the way; one that is due just then is made when the
    /// timeline plays on.
    /// </summary>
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

    void Prepare()
    {
        foreach (var change in Changes) change.Prepare();
        (now, begun, Turned) = (0, false, null);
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
