using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>Enters the game one level after the last, and checks which level is played for each that is shown.</summary>
[TestScenario("level.rollover", 4, addToLoopsRuntime: false), SkipScenario(GameUnique.APP_BUNDLE_ID.TAVILO)]
public sealed class LevelRolloverScenario : EnterGameSceneScenario
{
    const int LastShownLevel = 900;
    const string OpenLevel = "OpenLevel", GameReplayCount = "GameReplayCount";

    protected override void BeforePressingPlay()
    {
        DisplayLevelManager.currentLevel = GameConfig.NumLevels + 1;
        ErrorMessagesFailScenario = true;
    }

    protected override void AfterEnteredGame()
    {
        if (GameConfig.HasLevels)
        {
            var (shown, real) = (DisplayLevelManager.currentLevel, DisplayLevelManager.realLevel);
            if (!Expect(real == GameConfig.LevelOffset, "wrap failed",
                $"Failure -- expected wrap to {GameConfig.LevelOffset}, but real level is {real} (display level {shown})")) return;
            var stored = Preferences.GetInt(OpenLevel);
            Expect(shown == stored, "unexpected player prefs level",
                $"Failure -- DisplayLevelManager currentLevel does not match player prefs level ({shown} vs {stored})");
            CheckReplayLoops();
            TellSuccess("level rollover test completed in");
        }
        else TellSuccess("loaded into game without levels in");
        Finish();
    }

    // An old version stored the passes through the repeating levels and the real level apart.
    void CheckReplayLoops()
    {
        var (expected, replays) = (1, 0);
        for (var level = 1; level <= LastShownLevel; level++, expected++)
        {
            if (expected > GameConfig.NumLevels)
            {
                expected = GameConfig.LevelOffset;
                Preferences.SetInt(GameReplayCount, ++replays);
                Preferences.SetInt(OpenLevel, expected);
                Preferences.Save();
                var shown = DisplayLevelManager.currentLevel;
                Expect(shown == level, "legacy conversion (display level) failed",
                    $"FAILED -- legacy replay conversion failed (display level {level}, converted to {shown})");
                var played = DisplayLevelManager.realLevel;
                Expect(played == expected, "legacy conversion (real level) failed",
                    $"FAILED -- legacy replay conversion failed (actual level {expected}, converted to real level {played})");
            }
            DisplayLevelManager.currentLevel = level;
            var real = DisplayLevelManager.realLevel;
            Expect(real == expected, $"conversion failed, expected {expected} but got {real} for display level {level}",
                $"FAILED -- display level manager did not convert correctly; expected real level {expected} but got {real} for display level {level}");
        }
    }

    bool Expect(bool holds, string reason, string result)
    {
        if (holds) return true;
        Manager.LogToResults(result);
        Fail(reason);
        return false;
    }

    void TellSuccess(string what)
    {
        if (State == ScenarioState.Running) Manager.LogToResults($"Success -- {what} {Time.Now:F2} seconds");
    }
}
