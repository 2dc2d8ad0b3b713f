namespace Pelmora.Dashboard;

/// <summary>Lets parts spring in one after the other when the clouds uncover the screen: they are read in this order.</summary>
sealed class Entrance : Component
{
    // It begins when the clouds let the middle of the screen be seen.
    const float Begin = 0.32f, Apart = 0.1f, Seconds = 0.45f;

    /// <summary>The parts.</summary>
    public required IReadOnlyList<SceneObject> Parts { get; init; }

    protected override void Enabled() => LoadingHandler.OnLoadingScreenTransitionOut += Play;

    protected override void Disabled() => LoadingHandler.OnLoadingScreenTransitionOut -= Play;

    void Play(bool isFirst)
    {
        for (var i = 0; i < Parts.Count; i++) Parts[i].ScaleTo(1, Seconds, Ease.OutBack, from: 0.6f).Delay(Begin + i * Apart).Play();
    }
}
