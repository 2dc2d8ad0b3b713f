namespace Pelmora.Engine;

/// <summary>The fingers on the glass, as they are in this frame.</summary>
static class Fingers
{
    static readonly List<Touch> all = [];

    static Fingers() => App.OnReset(all.Clear);

    public static IReadOnlyList<Touch> All => all;

    /// <summary>Begins a frame: lifted fingers are gone, the others rest until the input says otherwise.</summary>
    public static void BeginFrame()
    {
        for (var i = all.Count - 1; i >= 0; i--)
        {
            if (all[i].Phase == TouchPhase.Ended) all.RemoveAt(i);
            else all[i] = all[i] with { Phase = TouchPhase.Resting };
        }
    }

    public static void Take(long finger, Vector2 position, TouchPhase phase)
    {
        var at = all.Count - 1;
        while (at >= 0 && all[at].Finger != finger) at--;
        if (at < 0)
        {
            if (phase == TouchPhase.Began) all.Add(new(finger, position, phase));
        }
        else all[at] = new(finger, position, phase == TouchPhase.Moved && all[at].Phase == TouchPhase.Began ? TouchPhase.Began : phase);
    }

    /// <summary>Nobody tells of lifted fingers while the window is away.</summary>
    public static void Forget() => all.Clear();
}
