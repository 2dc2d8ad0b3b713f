/*
 * Holds the steps of a move between screens, which run as coroutines and hand over through events.
 * Once the cloud is ready, the agreement to the terms triggers LoadScene, which loads a first
 * screen directly or has StartLoading ask the old one to go. OnMessage then loads the next scene,
 * and HideLoadingScreen finally uncovers it. IsFirstLoad and DestinationScene carry the state
 * between these steps.
 */
using TovraSDK.Constants;

namespace TovraSDK;

// The way from one screen to the next, in the order in which it happens.
public sealed partial class LoadingHandler
{
    // The first pictures of a new screen take long, so they come before the clouds move.
    const int SlowPictures = 3;

    IEnumerator<Wait> WaitForBackEndAndTerms()
    {
        Log.Info("LoadingHandler: Wait for CloudManager...");
        while (!CloudManager.IsReady(forceCreation: true)) yield return Wait.NextFrame;
        Log.Info("LoadingHandler: CloudManager is ready!");
        if (!TermsAgreement.Instance.AreTermsAgreed) Log.Info("LoadingHandler: waiting for terms agreement");
        TermsAgreement.Instance.AgreedImmediate += LoadScene;
        AdMediator.EnsureCreated();
    }

    /// <summary>Decides where the player goes, and leads there.</summary>
    public void LoadScene()
    {
        // Only the first load after a start in the boot scene skips this branch, having no old
        // screen to unload.
        if (!IsFirstLoad || !StartedInBootScene)
        {
            var isLeavingGame = SceneChecker.IsGameSceneActive || SceneChecker.IsWinScreenActive;
            Run(StartLoading(isLeavingGame ? "dashboard" : "game"));
        }
        else if (Prefs.IsFirstRun && !TestLoops.IsTestScenario)
        {
            ULog.Log("First run detected, taking user directly to game scene");
            GameLoader.LoadSceneAsync();
        }
        else
        {
            ULog.LogVerbose("First run not detected (first load only); taking user to dashboard");
            DashboardLoader.LoadSceneAsync();
        }
    }

    // The old screen answers when it is gone, and only then the new one is loaded.
    IEnumerator<Wait> StartLoading(string scene)
    {
        Log.Info($"LoadingHandler: StartLoading() {scene}");
        if (SceneChecker.SceneLoaded(scene)) yield break;
        DestinationScene = scene;
        // Waits for the rest of the clip only: if it lasts 2 s and began 0.5 s ago, 1.5 s remain.
        yield return Wait.Seconds(TimeLeftForCloudsIn);
        // Only requests go out here. OnMessage loads the game on ON_DASHBOARD_UNLOADED and the
        // dashboard on ON_GAME_UNLOADED, but for the win screen the request itself already loads
        // the dashboard.
        if (scene == "game") GameEventMessage.Send(Events.ON_UNLOAD_DASHBOARD);
        else if (SceneChecker.IsGameSceneActive) GameEventMessage.Send(Events.ON_UNLOAD_GAME);
        else if (SceneChecker.IsWinScreenActive) GameEventMessage.Send(Events.ON_UNLOAD_WIN_SCREEN);
    }

    IEnumerator<Wait> HideLoadingScreen()
    {
        ULog.Log("LoadingHandler: HideLoadingScreen()");
        yield return Wait.Seconds(TimeLeftForCloudsIn);
        for (var i = 0; i < SlowPictures; i++) yield return Wait.NextFrame;
        // Kept in a local because IsFirstLoad is cleared before CloudsOut needs the answer.
        var reveal = IsFirstLoad && StartedInBootScene;
        if (reveal)
        {
            IsFirstLoad = false;
            // The first screen was hidden by Background, not by clouds, so they must close before
            // Background can vanish unseen.
            CloudsIn(firstLoad: true);
            yield return Wait.Seconds(cloudsInClip.Length);
        }
        Background.Active = false;
        if (_delayIsAfterTransitionIn)
        {
            Log.Error("delay after transition in is set");
            yield return Wait.Seconds(1);
        }
        CloudsOut(reveal);
        // Hiding and unloading wait for the whole clip, or the clouds would be cut off midway.
        yield return Wait.Seconds(cloudsOutClip.Length);
        if (view.Object.ActiveInScene) view.Hide();
        if (SceneChecker.GetScene("loading", out var loading))
        {
            ULog.Log("LoadingHandler: To Game => Unload loading screen");
            Scenes.Unload(loading);
            DestinationScene = "";
        }
        else Log.Error("loading scene is already unloaded");
    }
}
