namespace TovraSDK;

/// <summary>Lets hidden gestures work only in the kinds of build for which they are meant. Each gesture names these kinds itself, in the same way.</summary>
static class GesturePermission
{
    const int InEditor = 1, InDevBuilds = 2, InProdBuilds = 4, InStagingBuilds = 8, Always = 15;

    /// <summary>Switches a gesture off that isn't permitted in this build.</summary>
    /// <param name="gesture">The gesture, which is on.</param>
    /// <param name="permitted">The kinds of build in which it works.</param>
    /// <param name="never">What the log says of one that works in none.</param>
    public static void Check(Component gesture, int permitted, string never)
    {
        if (permitted == Always) return;
        if (permitted == 0)
        {
            Log.Error(never, gesture);
            gesture.Active = false;
            return;
        }
        var thisBuild = (AppUtil.IsInEditor ? InEditor : 0) | (App.IsDebugBuild ? InDevBuilds : 0)
            | (EnvironmentHelper.IsStaging ? InStagingBuilds : 0) | (EnvironmentHelper.IsProduction ? InProdBuilds : 0);
        var name = gesture.GetType().Name;
        gesture.Active = (permitted & thisBuild) != 0;
        Log.Info($"{name} enabled: {gesture.Active}");
        if (!gesture.Active) Log.Warning($"{name}: not enabled due to permitted conditions", gesture);
    }
}
