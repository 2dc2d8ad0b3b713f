namespace Pelmora.Dashboard;

/// <summary>Lets the elements in it spring in one after the other when the clouds uncover the screen: they are read in this order.</summary>
sealed class Entrance : Component
{
    // It begins when the clouds let the middle of the screen be seen.
    const float Begin = 0.26f, Apart = 0.07f, Seconds = 0.4f;

    protected override void Enabled() => LoadingHandler.OnLoadingScreenTransitionOut += Play;

    protected override void Disabled() => LoadingHandler.OnLoadingScreenTransitionOut -= Play;

    void Play(bool isFirst)
    {
        var at = Begin;
        foreach (var element in Object.Children)
        {
            if (!element.Active) continue;
            element.ScaleTo(1, Seconds, Ease.OutBack, from: 0.85f).Delay(at).Play();
            element.FadeTo(1, Seconds / 3, from: 0).Delay(at).Play();
            at += Apart;
        }
    }
}
