namespace TovraSDK;

/// <summary>Switches between what is seen with trivia and without. There is no trivia mode yet, so it always shows the latter.</summary>
public sealed class TriviaManager : Component
{
    public IReadOnlyList<SceneObject?> enableIfTriviaMode { get; init; } = [];
    public IReadOnlyList<SceneObject?> disableIfTriviaMode { get; init; } = [];

    /// <summary>Shows or hides several objects.</summary>
    public static void SetVisible(IReadOnlyList<SceneObject?> objects, bool active) => objects.SetActive(active);

    protected override void Enabled()
    {
        SetVisible(enableIfTriviaMode, false);
        SetVisible(disableIfTriviaMode, true);
    }
}
