namespace RizizeZUZ;

/// <summary>Waits of frame routines as tasks.</summary>
public static class YieldInstructionExtensions
{
    /// <inheritdoc cref="ThreadHelper.RunCoroutineAsTask(Waitable)"/>
    public static Task AsTaskAsync(this Waitable cyi) => ThreadHelper.RunCoroutineAsTask(cyi);

    /// <inheritdoc cref="ThreadHelper.RunCoroutineAsTask(Waitable)"/>
    public static Task AsTaskAsync(this Wait cyi) => ThreadHelper.RunCoroutineAsTask(cyi);
}
