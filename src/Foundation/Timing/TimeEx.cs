namespace RizizeZUZ;

/// <summary>
/// Real time without pauses, so that timers and motion don't jump after one. An ad over the whole screen counts as a pause, too.
/// </summary>
public static class TimeEx
{
    static double time;

    static TimeEx() => App.OnReset(() => time = 0);

    /// <summary>Seconds since the start, without pauses.</summary>
    public static float unscaledTime => (float)time;

    /// <summary>Seconds since the last frame; 0 in the first one after a pause.</summary>
    public static float unscaledDeltaTime => Time.RealDelta;

    /// <summary>Game time since the last frame.</summary>
    public static float scaledDeltaTime => Time.Delta;

    /// <summary>Lets <see cref="unscaledTime"/> run. Call it once, before the first scene loads.</summary>
    public static void Install() => Scenes.Kept.Add(new SceneObject("TimeEx.EventSource") { Components = [new EventSource()] });

    sealed class EventSource : Component
    {
        protected override void Step() => time += unscaledDeltaTime;
    }
}
