namespace Pelmora.Engine;

/// <summary>
/// The clock that the frame loop moves. Timers made with it fire in the frame, so a test steps through minutes of
/// delays in no time, and nothing of the client runs beside the frame.
/// </summary>
internal sealed class LoopClock : TimeProvider
{
    readonly Lock gate = new();
    readonly List<Timer> timers = [];
    readonly List<Timer> due = [];
    readonly DateTimeOffset? start;
    readonly TimeZoneInfo? zone;
    long now;

    /// <param name="start">The time of day at the start, in a time zone of that offset, or none to follow the machine's clock and zone.</param>
    public LoopClock(DateTimeOffset? start = null)
    {
        if (start is not { } moment) return;
        this.start = moment.ToUniversalTime();
        zone = TimeZoneInfo.CreateCustomTimeZone("start", moment.Offset, displayName: null, standardDisplayName: null);
    }

    public TimeSpan Now => new(Volatile.Read(ref now));

    public override TimeZoneInfo LocalTimeZone => zone ?? base.LocalTimeZone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Volatile.Read(ref now);

    public override DateTimeOffset GetUtcNow() => start + Now ?? base.GetUtcNow();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    /// <summary>Moves the clock; it never goes back.</summary>
    public void MoveTo(TimeSpan time) => Volatile.Write(ref now, Math.Max(now, time.Ticks));

    /// <summary>Fires all timers whose time has come, the earliest first.</summary>
    public void FireDue()
    {
        lock (gate)
        {
            if (timers.Count == 0) return;
            foreach (var timer in timers)
            {
                if (timer.At <= now) due.Add(timer);
            }
            if (due.Count == 0) return;
            due.Sort(static (a, b) => a.At.CompareTo(b.At));
            foreach (var timer in due) timer.Rearm();
        }
        foreach (var timer in due) timer.Fire();
        due.Clear();
    }

    sealed class Timer(LoopClock clock, TimerCallback callback, object? state) : ITimer
    {
        long period;
        bool due;

        public long At { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan every)
        {
            lock (clock.gate)
            {
                clock.timers.Remove(this);
                due = false;
                period = every.Ticks;
                if (dueTime < TimeSpan.Zero) return true;
                At = clock.GetTimestamp() + dueTime.Ticks;
                clock.timers.Add(this);
                return true;
            }
        }

        /// <summary>Takes the timer off the list or, if it repeats, sets its next time; what a pause left out isn't made up for.</summary>
        public void Rearm()
        {
            due = true;
            if (period > 0) At += ((clock.now - At) / period + 1) * period;
            else clock.timers.Remove(this);
        }

        public void Fire()
        {
            if (!due) return; // Another timer's callback has changed or ended this one.
            due = false;
            try { callback(state); }
            catch (Exception error) { Log.Exception(error); }
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
