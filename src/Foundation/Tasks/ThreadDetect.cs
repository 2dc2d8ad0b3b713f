namespace RizizeZUZ;

/// <summary>Guards what belongs to the main thread.</summary>
public static class ThreadDetect
{
    /// <summary>Whether the caller runs on the main thread.</summary>
    public static bool IsMainThread() => MainThread.IsCurrent;

    /// <summary>Fails on any other thread than the main one.</summary>
    public static void ThrowIfNotMainThread()
    {
        if (!IsMainThread()) throw new InvalidOperationException("must be executed on main thread");
    }
}
