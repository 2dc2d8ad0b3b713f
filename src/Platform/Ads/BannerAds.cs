namespace Pelmora.Platform;

/// <summary>The ad at the lower edge of the picture, over the app, which goes on.</summary>
public sealed class BannerAds : AdSupply
{
    const double SecondsToLoad = 1;
    AdEvent? shown;

    internal BannerAds() : base(AdFormat.Banner, SecondsToLoad) { }

    /// <summary>Raised when a press has made the ad larger; the app's own never grow.</summary>
    public Signal<AdEvent> Expanded { get; } = new();

    /// <summary>Raised when the ad has its usual size again.</summary>
    public Signal<AdEvent> Collapsed { get; } = new();

    /// <summary>Whether the service loads and shows the next ad by itself; the app's own never change unasked.</summary>
    public bool RefreshesItself { get; set; } = true;

    /// <summary>The colour behind the ad.</summary>
    public Color Background { get; set; } = Color.Black;

    AdBanner? View { get => field.Alive(); set; }
    AdBanner? Leaving { get => field.Alive(); set; }

    /// <summary>Shows the ad that was loaded last, in place of the one that is seen. Without one nothing happens.</summary>
    public void Show()
    {
        if (Ready is not { } ready || View is not null && shown == ready.Event) return;
        var before = View;
        var thing = Build(ready.Ad);
        View = thing.Get<AdBanner>()!;
        (View.Ground.Color, View.Replaces) = (Background, before is not null);
        View.Clicked.Add(() => Clicked.Raise(ready.Event));
        Scenes.Kept.Add(thing);
        before?.Object.Destroy(AdBanner.SecondsToChange);
        if (shown != ready.Event) Answer.Soon.Then(_ => RevenuePaid.Raise(ready.Event)); // Once an ad, however often it comes back.
        shown = ready.Event;
    }

    /// <summary>Takes the ad away; it can be shown again without another load.</summary>
    public void Hide()
    {
        View?.Leave();
        (Leaving, View) = (View, null);
    }

    /// <summary>Takes away what stands still on its way out because something covers the screen.</summary>
    internal void EndLeaving() => Leaving?.Object.Destroy();
}
