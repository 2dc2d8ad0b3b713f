namespace Pelmora.Platform;

/// <summary>Leads an ad that covers the screen: it opens, stays for as long as the player likes, and goes.</summary>
public sealed class AdScreen : Component, IClick
{
    const float SecondsToFade = 0.15f, SecondsToPrepare = 0.05f, AlmostOpaque = 0.99f;
    const int SlowPictures = 3;
    bool isClosing;

    /// <summary>Raised in the first frame after the one in which the ad came.</summary>
    public Signal Opened { get; init; } = new();

    /// <summary>Raised when the player goes on, and the ad begins to leave.</summary>
    public Signal Watched { get; init; } = new();

    /// <summary>Raised by a press on the ad.</summary>
    public Signal Clicked { get; init; } = new();

    /// <summary>Raised when nothing is left of the ad but its ground, which then uncovers what has begun below.</summary>
    public Signal Closed { get; init; } = new();

    /// <summary>Lets the ad go.</summary>
    public void Close() => isClosing = true;

    public void Click(Pointer pointer)
    {
        if (!isClosing) Clicked.Raise();
    }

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
        yield return Wait.Until(() => isClosing);
        Watched.Raise();
        foreach (var part in Object.Children) part.FadeTo(0, SecondsToFade).InRealTime().Play();
        yield return Wait.RealSeconds(SecondsToFade);
        // Whoever hears of the end may begin something at once, and finds the app running.
        App.Cover = null;
        Object.Add(new CanvasGroup { TakesPointer = false });
        Closed.Raise();
        // What has begun is painted for the first time, which takes long, before the ground moves.
        Object.Alpha = AlmostOpaque;
        for (var i = 0; i < SlowPictures; i++) yield return Wait.NextFrame;
        yield return Object.FadeTo(0, SecondsToFade).InRealTime().Play();
        Object.Destroy();
    }
}
