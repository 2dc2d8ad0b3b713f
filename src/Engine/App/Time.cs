namespace Pelmora.Engine;

/// <summary>The clocks of the frame, all in seconds.</summary>
public static class Time
{
    // A frame that took long must not throw the game forward.
    const float LongestStep = 0.1f;

    static Time() => App.OnReset(() => (Now, RealNow, Delta, RealDelta, Scale, Frame) = (0, 0, 0, 0, 1, 0));

    /// <summary>Game time: follows <see cref="Scale"/> and stands still under a full-screen cover.</summary>
    public static double Now { get; private set; }

    /// <summary>Game time since the last frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>How fast game time runs; 0 is a pause.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Real time of the frames that ran; the application's pauses don't count.</summary>
    public static double RealNow { get; private set; }

    /// <summary>Real time since the last frame.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Real time since the start, pauses included.</summary>
    public static double SinceStart => App.LoopClock.Now.TotalSeconds;

    /// <summary>The number of this frame, from 1.</summary>
    public static long Frame { get; private set; }

    internal static void Advance(double seconds)
    {
        Frame++;
        RealDelta = (float)seconds;
        RealNow += seconds;
        Delta = App.Cover is null ? Math.Min(RealDelta, LongestStep) * Scale : 0;
        Now += Delta;
    }
}
