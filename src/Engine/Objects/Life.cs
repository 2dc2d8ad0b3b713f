namespace Pelmora.Engine;

/// <summary>Something that can be destroyed while others still refer to it.</summary>
public interface IMortal
{
    /// <summary>Whether the thing is gone; one that is only marked for destruction still lives.</summary>
    bool IsDestroyed { get; }
}

/// <summary>The one test for references that may outlive what they refer to.</summary>
public static class Life
{
    /// <summary>The thing itself, or null when it is null or destroyed; so <c>?.</c> and <c>??</c> read right.</summary>
    public static T? Alive<T>(this T? thing) where T : class => thing is IMortal { IsDestroyed: true } ? null : thing;

    /// <summary>Ends the token of a life; what fails at that is logged.</summary>
    internal static void End(this CancellationTokenSource life, object? about = null)
    {
        try { life.Cancel(); }
        catch (AggregateException error) { Log.Exception(error, about); }
    }
}
