namespace Pelmora.Platform;

/// <summary>Leads an ad that covers the screen: it opens, is watched for a while, can then be closed, and goes.</summary>
public sealed class AdScreen : Component, IClick
{
    const float SecondsToFade = 0.15f, SecondsToPrepare = 0.05f;
    bool isClosing;

    /// <summary>How long the ad stays at least.</summary>
    public required float Seconds { get; init; }

    /// <summary>Raised in the first frame after the one in which the ad came.</summary>
    public Signal Opened { get; init; } = new();

    /// <summary>Raised when the ad was seen long enough; from now on it can be closed.</summary>
    public Signal Watched { get; init; } = new();

    /// <summary>Raised by a press on the ad.</summary>
    public Signal Clicked { get; init; } = new();

    /// <summary>Raised when the ad has gone.</summary>
    public Signal Closed { get; init; } = new();

    /// <summary>Lets the ad go, once it was watched.</summary>
    public void Close() => isClosing = true;

    /// <inheritdoc/>
    public void Click(Pointer pointer) => Clicked.Raise();

    /// <inheritdoc/>
    protected override void Enabled()
    {
        // It is seen a moment later: by then its pictures are decoded, and no frame is slow.
        Object.Alpha = 0;
        Object.FadeTo(1, SecondsToFade).Delay(SecondsToPrepare).InRealTime().Play();
        Run(Play());
    }

    IEnumerator<Wait> Play()
    {
        yield return Wait.NextFrame;
        Opened.Raise();
        yield return Wait.RealSeconds(Seconds);
        isClosing = false;
        Watched.Raise();
        yield return Wait.Until(() => isClosing);
        yield return Object.FadeTo(0, SecondsToFade).InRealTime().Play();
        // Whoever hears of the end may begin something at once, and finds the app running.
        App.Cover = null;
        Object.Destroy();
        Closed.Raise();
    }
}
