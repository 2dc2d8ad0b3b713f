namespace Pelmora.Platform;

/// <summary>Brings the ads of one format, one at a time.</summary>
public abstract class AdSupply
{
    const string Network = "House";
    readonly AdFormat format;
    bool isLoading;

    private protected AdSupply(AdFormat format, double secondsToLoad) => (this.format, LoadAnswer) = (format, new(secondsToLoad));

    /// <summary>How the service answers <see cref="Load"/>.</summary>
    public Answer LoadAnswer { get; set; }

    /// <summary>Raised when an ad is there.</summary>
    public Signal<AdEvent> Loaded { get; } = new();

    /// <summary>Raised when there is no ad to be had.</summary>
    public Signal<AdEvent> LoadFailed { get; } = new();

    /// <summary>Raised when the player presses an ad. Nothing else comes of it.</summary>
    public Signal<AdEvent> Clicked { get; } = new();

    /// <summary>Raised when an ad was seen, with what it earned.</summary>
    public Signal<AdEvent> RevenuePaid { get; } = new();

    /// <summary>A text of the app that goes along with what is shown.</summary>
    public string? CustomData { get; set; }

    private protected (HouseAd Ad, AdEvent Event)? Ready { get; set; }

    /// <summary>Asks for the next ad of a place. While one is on its way, it is the answer to this call, too.</summary>
    public void Load(string adUnit)
    {
        if (isLoading) return;
        isLoading = true;
        var begun = App.Clock.GetTimestamp();
        LoadAnswer.Then(isYes => Arrive(adUnit, isYes ? HouseAd.Next() : null, (long)App.Clock.GetElapsedTime(begun).TotalMilliseconds));
    }

    public override string ToString() => isLoading ? "loading" : Ready is { } ready ? $"{ready.Ad.Id} ready" : "none";

    private protected SceneObject Build(HouseAd ad)
    {
        ad.Prepare();
        return ad.Build(format);
    }

    void Arrive(string adUnit, HouseAd? ad, long latency)
    {
        isLoading = false;
        AdWaterfall way = new("House ads", "", [new(Network, ad is null ? AdLoadState.Failed : AdLoadState.Loaded, latency)], latency);
        if (ad is null)
        {
            LoadFailed.Raise(new(adUnit) { Error = new(AdErrorCode.NoFill, "there is no ad") { Waterfall = way } });
            return;
        }
        var told = new AdEvent(adUnit, new(Network, ad.Id, Waterfall: way));
        Ready = (ad, told);
        Loaded.Raise(told);
        AdQuality.Judge(told, format);
    }
}
