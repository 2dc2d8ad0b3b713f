using Pelmora.Rewards;

namespace Pelmora.Streaks;

/// <summary>What a level has brought for the streak: points that count up, and the quest that has come further.</summary>
static class StreakResults
{
    public static SceneObject Build()
    {
        var (points, quest) = (new SceneObject("Streak points") { Area = Area.Fill() }, new SceneObject("Quest") { Area = Area.Center(1, 1) });
        // The next stage waits from the first moment, not only when the window is there.
        var (window, pause) = (Loader(), new PauseWhileOpen { Active = false });
        window.onLoading.Add(() => pause.Active = true);
        foreach (var end in new[] { window.onVisible, window.onUnloading }) end.Add(() => pause.Active = false);
        return new("Streak")
        {
            Area = Area.Fill(),
            Components =
            [
                window, pause,
                new StreakPointAnimationLoader
                {
                    streakPointAnimationRef = StreakCount.Reference, streakPointAnimationContainer = points,
                    questProgressAnimationRef = QuestPopup.Reference, questProgressAnimationContainer = quest, streakWindowLoader = window,
                },
            ],
            Children = [points, NewsPlace.Build(praise: null, quest)],
        };
    }

    /// <summary>Makes the templates known by their names.</summary>
    public static void Register()
    {
        Assets.Register(StreakPanel.Reference.RuntimeKey, StreakPanel.Template);
        Assets.Register(StreakCount.Reference.RuntimeKey, StreakCount.Template);
        Assets.Register(QuestPopup.Reference.RuntimeKey, QuestPopup.Template);
    }

    /// <summary>Opens the streak window. It stays closed until somebody asks for it, and while the clouds are closed.</summary>
    public static StreakWindowLoader Loader() => new() { spawnAutomatically = false, streakWindow = StreakScreen.Reference, excludedScenes = ["loading", "splash"] };
}
