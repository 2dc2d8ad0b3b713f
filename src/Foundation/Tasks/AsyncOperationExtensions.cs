namespace RizizeZUZ;

/// <summary>Assets that are loaded while the app runs.</summary>
public static class AsyncOperationExtensions
{
    /// <summary>Removes the object that a load has made, or will have made; no load is no trouble.</summary>
    public static async void ReleaseInstantiatedAsset<T>(this Task<T>? handle) where T : Component
    {
        if (handle is null) return;
        await ((Task)handle).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        if (handle.IsCompletedSuccessfully) handle.Result.Object.Destroy();
    }
}
