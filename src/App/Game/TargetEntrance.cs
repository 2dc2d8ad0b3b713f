namespace Pelmora.Game;

/// <summary>Lets the first target spring forward where the player sees it: when the clouds part.</summary>
sealed class TargetEntrance : Component
{
    const float Begin = 0.27f, Seconds = 0.4f, Smallest = 0.3f;

    protected override void Enabled() => LoadingHandler.OnLoadingScreenTransitionOut += Play;

    protected override void Disabled() => LoadingHandler.OnLoadingScreenTransitionOut -= Play;

    void Play(bool isFirst) => Object.ScaleTo(1, Seconds, Ease.OutBack, from: Smallest).Delay(Begin).Play();
}
