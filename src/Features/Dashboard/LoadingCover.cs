using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>The loading screen over the dashboard. It goes when it is asked to; one that doesn't is removed in the end.</summary>
static class LoadingCover
{
    const float kLOADING_CHECK_SECONDS = 8;
    const int kMAX_LOADING_RETRIES = 2;

    /// <summary>Uncovers the dashboard.</summary>
    /// <param name="isLeaving">Whether the player leaves already, under another loading screen.</param>
    public static IEnumerator<Wait> Remove(Func<bool> isLeaving)
    {
        for (var retries = 0; retries <= kMAX_LOADING_RETRIES; retries++)
        {
            if (retries > 0) Log.Error("DashboardManager: Loading screen is still active - retrying...");
            Log.Info("DashboardManager: Hide loading screen");
            GameEventMessage.Send(Events.ON_HIDE_LOADING_SCREEN);
            yield return Wait.Seconds(kLOADING_CHECK_SECONDS);
            if (!SceneChecker.IsLoading || isLeaving()) yield break;
        }
        Log.Info("DashboardManager: Loading screen force unload");
        if (SceneChecker.GetScene("loading", out var loading)) Scenes.Unload(loading);
    }
}
