namespace Pelmora.Dashboard;

/// <summary>Lets the elements in it spring in one after the other when the clouds uncover the screen: they are read in this order.</summary>
sealed class Entrance : Component
{
    // It begins when the clouds let the middle of the screen be seen.
    const float Begin = 0.29f, Apart = 0.08f, Seconds = 0.45f;

    protected override void Enabled() => LoadingHandler.OnLoadingScreenTransitionOut += Play;

    protected override void Disabled() => LoadingHandler.OnLoadingScreenTransitionOut -= Play;

    void Play(bool isFirst)
    {
        var at = Begin;
        foreach (var element in Object.Children)
        {
            if (!element.Active) continue;
            element.ScaleTo(1, Seconds, Ease.OutBack, from: 0.8f).Delay(at).Play();
            element.FadeTo(1, Seconds / 4, from: 0).Delay(at).Play(); // An element that waits small would look like a mistake.
            at += Apart;
        }
    }
}
