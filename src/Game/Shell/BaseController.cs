namespace Velkard;

/// <summary>Leads a scene of the game, and sees to it that there is a <see cref="GameMaster"/>.</summary>
public class BaseController : Component
{
    /// <summary>How to make the <see cref="GameMaster"/>, if there is none yet.</summary>
    public Template? gameMaster { get; set; }

    /// <summary>What the scene is called.</summary>
    public string sceneName { get; set; } = "";

    /// <summary>Saves the preferences every five seconds; for scenes that want more than what saves itself after a change.</summary>
    public static IEnumerator<Wait> SavePrefs()
    {
        while (true)
        {
            yield return Wait.Seconds(5);
            Preferences.Save();
        }
    }

    protected override void Created()
    {
        if (GameMaster.instance is null) gameMaster?.Spawn();
    }

    protected override void AppPaused(bool paused) => Log.Info("On Application Pause");
}
