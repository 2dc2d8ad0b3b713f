namespace TovraSDK.Constants;

/// <summary>What is known of the player before the first scene.</summary>
public static class Prefs
{
    static Prefs() => App.OnReset(() => IsFirstRun = false);

    /// <summary>Whether this is the first start after the installation; that player goes straight into the game.</summary>
    public static bool IsFirstRun { get; set; }

    /// <summary>Finds out whether this is the first run; called once, before any scene.</summary>
    public static void SetFirstRunValue()
    {
        var isFresh = GameConfig.HasLevels ? DisplayLevelManager.realLevel <= 1 : Preferences.GetInt("NumWins", 0) <= 0;
        IsFirstRun = isFresh && Preferences.GetInt("__first_run", 0) == 0;
        CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.FirstRun, IsFirstRun.ToString());
        Preferences.SetInt("__first_run", 1);
        Preferences.Save();
    }
}
