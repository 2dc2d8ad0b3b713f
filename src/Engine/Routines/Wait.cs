namespace Pelmora.Engine;

/// <summary>What a frame routine waits for. All but the end of the frame last at least to the next frame.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, EndOfFrame, GameTime, RealTime, Condition, Waitable, Nested }

    internal readonly Kind What;
    internal readonly double Value;
    internal readonly object? Thing;

    Wait(Kind kind, double value = 0, object? on = null) => (What, Value, Thing) = (kind, value, on);

    /// <summary>Goes on in the next frame.</summary>
    public static Wait NextFrame => new(Kind.Frame);

    /// <summary>Goes on at the end of this frame, after layout and before drawing.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Goes on after some game time, which stands still while the game does.</summary>
    public static Wait Seconds(float seconds) => new(Kind.GameTime, seconds);

    /// <summary>Goes on after some real time.</summary>
    public static Wait RealSeconds(float seconds) => new(Kind.RealTime, seconds);

    /// <summary>Goes on in the first later frame in which a condition holds; it is asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Condition, 1, condition);

    /// <summary>Goes on in the first later frame in which a condition doesn't hold; it is asked once a frame.</summary>
    public static Wait While(Func<bool> condition) => new(Kind.Condition, 0, condition);

    /// <summary>Runs another routine as a part of this one; if it never waits it costs no frame.</summary>
    public static Wait For(IEnumerator<Wait> part) => new(Kind.Nested, 0, part);

    /// <summary>Waits for a routine, a timeline, a scene load or anything else that can be waited for.</summary>
    public static implicit operator Wait(Waitable thing) => new(Kind.Waitable, 0, thing);
}

/// <summary>Something that a frame routine can wait for; it is asked once a frame, first at once.</summary>
public abstract class Waitable
{
    /// <summary>Whether the waiting goes on.</summary>
    public abstract bool KeepWaiting { get; }
}
