namespace Pelmora.Engine;

/// <summary>
/// Movements, pauses and callbacks in time. It does nothing until it is played or placed inside another.
/// Each word applies to all that stands before it: <c>a.Then(b).Repeat(3).Then(c)</c> plays a and b three times, then c.
/// </summary>
public sealed partial class Timeline
{
    /// <summary>A number of rounds that never ends.</summary>
    public const int Endless = int.MaxValue;

    Part part;

    /// <summary>An empty timeline, to be filled.</summary>
    public Timeline() : this(new Track()) { }

    internal Timeline(Part part) => this.part = part;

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
}
