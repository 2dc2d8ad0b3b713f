namespace Pelmora.Engine;

/// <summary>A running frame routine: the handle to stop it or to wait for it.</summary>
public sealed class Routine : Waitable
{
    // Rounding must not cost a frame: half a second is thirty frames of a sixtieth, whatever their sum.
    const double Hair = 1e-5;

    readonly Component host;
    readonly int? activation; // none for one that outlasts them
    readonly Stack<IEnumerator<Wait>> parts = new(1);
    List<Routine>? waiting;
    Wait wait;
    double begun;
    long frame, ending;
    bool advancing, ended;

    internal Routine(Component host, IEnumerator<Wait> routine, bool rests)
    {
        this.host = host;
        activation = rests ? null : host.Object.Activation;
        parts.Push(routine);
    }

    /// <summary>
    /// Whether the routine has ended: by itself, by <see cref="Stop"/>, by an error, with its component, or when its object is
    /// switched off; that of <see cref="Component.Every"/> only rests then.
    /// </summary>
    public bool IsDone => ended || host.IsDestroyed || activation is { } own && (!host.Object.ActiveInScene || host.Object.Activation != own);

    public override bool KeepWaiting => !IsDone;

    /// <summary>Ends the routine where it waits; called from inside, it still runs on to its next wait.</summary>
    public void Stop()
    {
        ended = true;
        if (!advancing) Close();
    }

    /// <summary>Runs on to the next wait if the present one is over.</summary>
    internal void Step(bool endOfFrame)
    {
        if (IsDone) Close();
        else if (!advancing && wait.What == Wait.Kind.EndOfFrame == endOfFrame && host.Object.ActiveInScene && App.Runs(host.Object) && IsOver()) Advance();
    }

    internal void Advance()
    {
        advancing = true;
        try
        {
            while (!IsDone && parts.TryPeek(out var part))
            {
                if (!part.MoveNext())
                {
                    parts.Pop().Dispose();
                    continue;
                }
                if (Begin(part.Current)) break;
            }
        }
        catch (Exception error)
        {
            ended = true;
            Log.Exception(error, host);
        }
        advancing = false;
        if (parts.Count > 0 && !IsDone) return;
        Close();
        if (waiting is null) return;
        foreach (var other in waiting)
        {
            // Who waited for this one goes on in the same frame.
            if (!other.IsDone && !other.advancing && ReferenceEquals(other.wait.Thing, this) && App.Runs(other.host.Object)) other.Advance();
        }
    }

    /// <summary>Takes the next wait; answers whether it really waits.</summary>
    bool Begin(Wait next)
    {
        wait = next;
        begun = next.What == Wait.Kind.RealTime ? Time.RealNow : Time.Now;
        frame = Time.Frame;
        ending = Routines.Endings;
        switch (next.Thing)
        {
            case IEnumerator<Wait> part:
                parts.Push(part);
                return false;
            case Routine other:
                if (other.IsDone) return false;
                (other.waiting ??= []).Add(this);
                break;
            case Waitable:
                if (!Holds()) wait = Wait.NextFrame;
                break;
        }
        return true;
    }

    bool IsOver() => wait.What switch
    {
        Wait.Kind.EndOfFrame => ending < Routines.Endings,
        _ when frame == Time.Frame => false,
        Wait.Kind.GameTime => Time.Now - begun >= wait.Value - Hair,
        Wait.Kind.RealTime => Time.RealNow - begun >= wait.Value - Hair,
        Wait.Kind.Condition or Wait.Kind.Waitable => !Holds(),
        _ => true,
    };

    // A condition or waitable that throws ends the routine, as any error in it does.
    bool Holds()
    {
        try
        {
            return wait.Thing switch
            {
                Func<bool> condition => condition() != (wait.Value == 1),
                Waitable thing => thing.KeepWaiting,
                _ => false,
            };
        }
        catch (Exception error) when (!advancing)
        {
            Log.Exception(error, host);
            Stop();
            return true;
        }
    }

    void Close()
    {
        ended = true;
        while (parts.TryPop(out var part))
        {
            try { part.Dispose(); }
            catch (Exception error) { Log.Exception(error, host); }
        }
    }

    internal bool IsClosed => ended && parts.Count == 0;
}
