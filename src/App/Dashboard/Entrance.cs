namespace Pelmora.Dashboard;

/// <summary>Lets the elements in it spring in one after the other when the clouds uncover the screen: they are read in this order.</summary>
sealed class Entrance : Component
{
    // It begins when the clouds let the middle of the screen be seen.
    const float Begin = 0.29f;

    protected override void Enabled() => LoadingHandler.OnLoadingScreenTransitionOut += Play;

    protected override void Disabled() => LoadingHandler.OnLoadingScreenTransitionOut -= Play;

    void Play(bool isFirst) => InTurn.Come(Object, Begin);
}
