namespace TovraSDK;

/// <summary>One button that completes a level, with settings of its own. Builds for players hide it; there are no others yet.</summary>
public sealed class LevelCompleteCheatButton : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LevelCompleteCheatButton>();

    public bool hideIfPointsAnimationDoesNotExist { get; init; } = true;

    /// <summary>The buttons that can't be used while the cheat runs.</summary>
    public IReadOnlyList<Button?> buttonsToDisable { get; init; } = [];

    /// <summary>Whether the back end is told, and not only the screen.</summary>
    public bool useRealLevelComplete { get; init; } = true;

    public int numLevelCompletes { get; init; } = 1;
    public int celebrationLevel { get; init; } = 1;
    public int tierLevel { get; init; }
    public int fakePointAmount { get; init; }
    public int oldQuestProgress { get; init; }
    public int newQuestProgress { get; init; }
    public int questMaxProgress { get; init; } = 5;
    public int currentStreakPoints { get; init; }

    /// <summary>Sets whether <see cref="buttonsToDisable"/> can be used.</summary>
    public bool ButtonsEnabled
    {
        set
        {
            foreach (var button in buttonsToDisable) button?.Interactable = value;
        }
    }

    /// <summary>Called when the button is pressed.</summary>
    public async void OnPressed()
    {
        ButtonsEnabled = false;
        try
        {
            await Task.Delay(TimeSpan.FromSeconds(1), App.Clock);
            log.LogError("only available in staging builds");
        }
        finally
        {
            ButtonsEnabled = true;
        }
    }

    protected override void Started()
    {
        Object.Active = false;
        log.LogError("LevelCompleteCheat not enabled for prod builds");
    }
}
