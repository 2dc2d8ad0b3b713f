namespace Pelmora.Game;

/// <summary>Lets a target be heard when the player sees it come: the first one as soon as the clouds have gone.</summary>
sealed class ArrivalSound : Component
{
    protected override void Started() => Run(Sound());

    static IEnumerator<Wait> Sound()
    {
        yield return Wait.While(static () => SceneChecker.IsLoading);
        SoundManager.instance?.PlaySingle(Sounds.Target, 1);
    }
}
