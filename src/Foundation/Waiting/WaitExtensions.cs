namespace RizizeZUZ;

/// <summary>Waits of frame routines as tasks.</summary>
public static class WaitExtensions
{
    /// <summary>A task that ends in the frame in which the wait ends; never, if the wait fails.</summary>
    public static Task AsTaskAsync(this Waitable cyi)
    {
        ArgumentNullException.ThrowIfNull(cyi);
        return ((Wait)cyi).AsTaskAsync();
    }

    /// <inheritdoc cref="AsTaskAsync(Waitable)"/>
    public static Task AsTaskAsync(this Wait wait)
    {
        var end = MainThread.Completion<bool>();
        CoroutineHost.Start(Run());
        return end.Task;

        IEnumerator<Wait> Run()
        {
            yield return wait;
            end.SetResult(true);
        }
    }
}
