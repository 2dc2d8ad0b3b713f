namespace RizizeZUZ;

/// <summary>Guards what belongs to the main thread.</summary>
public static class ThreadDetect
{
    /// <summary>Fails on any other thread than the main one.</summary>
    public static void ThrowIfNotMainThread()
    {
        if (!MainThread.IsCurrent) throw new InvalidOperationException("must be executed on main thread");
    }
}
