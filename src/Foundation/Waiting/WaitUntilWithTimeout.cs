namespace RizizeZUZ;

/// <summary>The clocks that a time-out can run on.</summary>
public enum TimeScale
{
    /// <summary>Game time, which stands still while the game is paused.</summary>
    ScaledTime,
    /// <summary>Real time of the frames that ran; the application's pauses don't count.</summary>
    UnscaledTime,
    /// <summary>Real time since the start, pauses included.</summary>
    Realtime,
}

/// <summary>Lets a frame routine wait until something holds, but not for ever. The time runs from the first look.</summary>
/// <param name="waitUntilThis">What must hold; asked once a frame.</param>
/// <param name="doThisOnTimeout">Called once with the seconds that passed, when it took too long.</param>
/// <param name="timeOut">After how many seconds it has taken too long.</param>
/// <param name="timeScale">The clock of these seconds.</param>
public sealed class WaitUntilWithTimeout(Func<bool> waitUntilThis, Action<float>? doThisOnTimeout, float timeOut, TimeScale timeScale) : Waitable
{
    double? start;

    /// <summary>Whether the wait took too long.</summary>
    public bool TimedOut { get; private set; }

    /// <summary>The seconds since the wait began.</summary>
    public float Elapsed => start is { } since ? (float)(Now - since) : 0;

    public override bool KeepWaiting
    {
        get
        {
            start ??= Now;
            if (TimedOut || waitUntilThis()) return false;
            if (!(Elapsed >= timeOut)) return true;
            TimedOut = true;
            doThisOnTimeout?.Invoke(Elapsed);
            return false;
        }
    }

    double Now => timeScale switch
    {
        TimeScale.ScaledTime => Time.Now,
        TimeScale.UnscaledTime => Time.RealNow,
        TimeScale.Realtime => Time.SinceStart,
        _ => throw new ArgumentOutOfRangeException(nameof(timeScale)),
    };

    /// <summary>Lets the same wait begin anew.</summary>
    public void ClearForReuse() => (start, TimedOut) = (null, false);
}
