namespace RizizeZUZ;

/// <summary>
/// Lets a frame routine wait for some seconds in which it runs: neither the game's speed nor a pause nor an ad over the whole
/// screen counts. Make a new one for each wait.
/// </summary>
public sealed class WaitForSecondsUnscaled(float seconds) : Waitable
{
    float timeRemaining = seconds >= 0 ? seconds : throw new ArgumentOutOfRangeException(nameof(seconds));

    public override bool KeepWaiting
    {
        get
        {
            var waits = timeRemaining > 0;
            timeRemaining -= TimeEx.unscaledDeltaTime;
            return waits;
        }
    }
}
