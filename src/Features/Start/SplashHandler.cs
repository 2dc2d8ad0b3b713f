namespace TovraSDK;

/// <summary>Shows the splash, and goes on when its animation has ended.</summary>
public sealed class SplashHandler : Component
{
    /// <summary>The animation of the splash; its last clip event ends the splash.</summary>
    public Animator? SplashAnimator { get; init; }

    /// <summary>Goes on to the loading screen.</summary>
    public void ContinueToGame()
    {
        Log.Info("ContinueToGame()");
        var next = LoadingHandler.StartedInBootScene ? "loading" : "dashboard";
        if (SceneChecker.SceneLoaded(next)) Log.Error($"SplashHandler: ContinueToGame() => Scene already loaded: {next}");
        else Scenes.LoadAsync(next);
    }

    protected override void Started()
    {
        if (SplashAnimator is not null)
        {
            LoadingAnimation.OnSplashAnimationDone += SplashAnimationDone;
            SplashAnimator.Fire("Splash");
        }
        Run(NoteBackEnd());
    }

    protected override void Destroyed() => LoadingAnimation.OnSplashAnimationDone -= SplashAnimationDone;

    static IEnumerator<Wait> NoteBackEnd()
    {
        while (!CloudManager.IsReady(forceCreation: true)) yield return Wait.NextFrame;
        Log.Info("SplashHandler: --- Game is initializing ---");
    }

    void SplashAnimationDone()
    {
        LoadingAnimation.OnSplashAnimationDone -= SplashAnimationDone;
        ContinueToGame();
    }
}
