namespace Pelmora.Engine;

/// <summary>All running frame routines.</summary>
internal static class Routines
{
    static readonly List<Routine> Running = [];

    static Routines() => App.OnReset(Running.Clear);

    /// <summary>Counts the ends of frames: a wait for one that begins during another lasts to the next.</summary>
    public static long Endings { get; private set; }

    /// <param name="host">To whom it belongs.</param>
    /// <param name="routine">What it does.</param>
    /// <param name="rests">Whether it rests while the host's object is switched off, instead of ending.</param>
    public static Routine Start(Component host, IEnumerator<Wait> routine, bool rests = false)
    {
        var started = new Routine(host, routine, rests);
        if (!App.Running) started.Stop();
        else if (!rests && !host.Object.ActiveInScene) Log.Warning("A routine can't run on an inactive object.", host);
        started.Advance();
        if (!started.IsClosed) Running.Add(started);
        return started;
    }

    public static void Step() => Step(endOfFrame: false);

    public static void EndFrame()
    {
        Endings++;
        Step(endOfFrame: true);
    }

    static void Step(bool endOfFrame)
    {
        int count = Running.Count, kept = 0;
        for (var i = 0; i < count; i++)
        {
            var routine = Running[i];
            routine.Step(endOfFrame);
            if (!routine.IsClosed) Running[kept++] = routine;
        }
        Running.RemoveRange(kept, count - kept);
    }
}
