namespace TovraSDK;

/// <summary>
/// The player's level. The shown number goes on for ever; after the last real level the game repeats those from
/// <see cref="GameConfig.LevelOffset"/> on.
/// </summary>
public static class DisplayLevelManager
{
    const string OpenLevel = "OpenLevel", GameReplayCount = "GameReplayCount", ConvertedCompleteFlag = "ConvertedCompleteFlag";

    static DisplayLevelManager() => App.OnReset(() => ConvertLegacyLevel = AddLoopsToDisplayLevel);

    /// <summary>Takes over the level of an old version; run once an installation.</summary>
    public static Action ConvertLegacyLevel { get; set; } = AddLoopsToDisplayLevel;

    /// <summary>The level that is shown.</summary>
    public static int currentLevel
    {
        get
        {
            if (Preferences.GetInt(ConvertedCompleteFlag, 0) == 0)
            {
                Preferences.SetInt(ConvertedCompleteFlag, 1);
                ConvertLegacyLevel();
                Preferences.SetInt(GameReplayCount, 0);
                Preferences.Save();
            }
            AddLoopsToDisplayLevel();
            return Math.Max(1, Preferences.GetInt(OpenLevel, 1));
        }
        set
        {
            Preferences.SetInt(OpenLevel, value);
            Preferences.Save();
            if (GameConfig.HasLevels) SetAnalyticsKeys();
        }
    }

    /// <summary>The level that is played.</summary>
    public static int realLevel => ConvertDisplayToRealLevel(currentLevel);

    static int LoopLength => GameConfig.NumLevels - GameConfig.LevelOffset + 1;

    /// <summary>The level that is played for a shown one.</summary>
    public static int ConvertDisplayToRealLevel(int displayLevel) => displayLevel <= GameConfig.NumLevels
        ? Math.Max(1, displayLevel)
        : (displayLevel - GameConfig.NumLevels - 1) % LoopLength + GameConfig.LevelOffset;

    /// <summary>Adds passes through the repeating levels that an old version counted apart.</summary>
    public static void AddLoopsToDisplayLevel()
    {
        var count = Preferences.GetInt(GameReplayCount, 0);
        if (count <= 0) return;
        Preferences.SetInt(GameReplayCount, 0);
        Preferences.Save();
        currentLevel = Preferences.GetInt(OpenLevel, 1) + count * LoopLength;
    }

    /// <summary>Tells crash reports the shown level and the played one.</summary>
    public static void SetAnalyticsKeys()
    {
        CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.DisplayedLevel, currentLevel.ToString());
        CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.RealLevel, realLevel.ToString());
    }
}
