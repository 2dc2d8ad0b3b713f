namespace Pelmora.Engine;

/// <summary>A value that is led from where it stands to somewhere else.</summary>
abstract class Change : Part
{
    protected Change(float seconds) => Length = Span(seconds);

    /// <summary>What is changed, if it can be destroyed; then it is left alone from its end on.</summary>
    public IMortal? Target { get; init; }

    public bool IsLost => Target is { IsDestroyed: true };

    /// <summary>Gets ready for the timeline to begin: forgets the last start, and shows the one that was given, if any.</summary>
    public abstract void Prepare();

    /// <summary>Gets ready for the next round of a loop.</summary>
    public abstract void StartOver();

    /// <summary>Puts the value back to where this change has found it.</summary>
    public abstract void Undo();

    /// <summary>Remembers the value as it is; the answer puts it back.</summary>
    public abstract Action Keep();
}

/// <summary><paramref name="at"/> answers the value for its start and the eased progress.</summary>
sealed class Change<T>(Func<T> read, Action<T> write, Func<T, float, T> at, float seconds, Func<float, float>? ease = null)
    : Change(seconds) where T : struct
{
    T start;
    bool known;
    bool isBack;

    /// <summary>Where to come from, if not from where the value stands.</summary>
    public T? From { get; init; }

    /// <summary>Every round of a loop goes on from where the last one has ended, instead of starting over.</summary>
    public bool GoesOn { get; init; }

    // The way back has nothing of its own: it ends where the way there has started.
    public override IEnumerable<Change> Changes => isBack ? [] : [this];

    public override Part Back => new Change<T>(() => start, write, at, 0, t => Eased(1 - t))
    {
        Length = Length, Target = Target, GoesOn = true, isBack = true,
    };

    public override void Prepare()
    {
        known = From.HasValue;
        start = From.GetValueOrDefault();
        if (known) Undo();
    }

    public override void StartOver()
    {
        if (!GoesOn) Undo();
    }

    public override void Undo()
    {
        if (known && !IsLost) write(start);
    }

    public override Action Keep()
    {
        var value = read();
        return () => { if (!IsLost) write(value); };
    }

    public override bool Begin(Timeline timeline)
    {
        if (IsLost) return true;
        if (!known || GoesOn) start = read();
        known = true;
        Move(0);
        return true;
    }

    public override void Move(long time)
    {
        if (!IsLost) write(at(start, Eased(Length > 0 ? (float)((double)time / Length) : 1)));
    }

    float Eased(float t) => ease is null ? t : ease(t);
}
