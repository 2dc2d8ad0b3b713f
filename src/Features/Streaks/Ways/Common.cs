namespace TovraSDK;

/// <summary>Opens the streak window from wherever the player is.</summary>
public static class Common
{
    static readonly TimeSpan Delay = TimeSpan.FromSeconds(3);

    /// <summary>Opens the window as soon as the app has arrived somewhere, and ends when it has had the time to appear.</summary>
    public static async Task OpenStreakWindowAsync()
    {
        var exit = App.Exit;
        while (!exit.IsCancellationRequested && (SceneChecker.IsLoading || !SceneChecker.IsInDashboard && !SceneChecker.IsInGameScene)) await TaskUtil.WaitForFramesTask(1, exit);
        if (Scenes.Find<StreakWindow>() is not null) return;
        var loader = Scenes.FindAll<StreakWindowLoader>().MinBy(loader => loader.Object.IsPersistentAcrossScenes())
            ?? throw new InvalidOperationException("no streak window loaders found");
        loader.SpawnFireAndForget();
        await Task.Delay(Delay, App.Clock, exit);
    }
}
