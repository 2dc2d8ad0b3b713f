namespace Features.Tests.Ads;

/// <summary>The app with the back end's own places for ads, and with ads that have no pictures but can have bad days.</summary>
sealed class AdRun : IDisposable
{
    readonly CloudRun cloud;

    public AdRun(bool agreed = true, FakeBackEnd? other = null)
    {
        cloud = new(agreed, other: other, hasAds: true);
        Begin();
    }

    public Headless App => cloud.App;

    /// <summary>What the analytics were told: each event with its values.</summary>
    public List<(string Name, Dictionary<string, object> Values)> Events { get; } = [];

    /// <summary>How the ads before a play have ended.</summary>
    public List<string> Ends { get; } = [];

    public static AdMediator Ads => AdMediator.Instance;

    /// <summary>Runs the app until there can be ads.</summary>
    public AdRun Ready()
    {
        AdMediator.EnsureCreated();
        App.Until(() => AdMediator.IsReady, frame: 0.01);
        return this;
    }

    /// <summary>Lets each ad be there as soon as it is asked for.</summary>
    public AdRun Loaded()
    {
        AdMediation.Rewarded.LoadAnswer = AdMediation.Interstitial.LoadAnswer = Answer.Soon;
        Ready();
        App.Step(5);
        return this;
    }

    /// <summary>Asks for the ad before a play, and watches it to its end.</summary>
    public void WatchAd()
    {
        Assert.True(Ads.ShowAd());
        Assert.NotNull(Pelmora.Engine.App.Cover);
        App.Run(0.3);
        BareAds.Close();
        App.Run(0.5);
    }

    /// <summary>Ends the app and starts it again on the same device.</summary>
    public void Restart()
    {
        cloud.Restart();
        Events.Clear();
        Begin();
    }

    /// <summary>The values with this name in all events of a kind.</summary>
    public string[] Told(string name, string value) => [.. Events.Where(told => told.Name == name).Select(told => told.Values[value].ToString()!)];

    public int Count(string name) => Events.Count(told => told.Name == name);

    public void Dispose() => cloud.Dispose();

    void Begin()
    {
        BareAds.Register();
        Assets.Register("SerializedGameConfig", new SerializedGameConfig { adQualityApiKeyAndroid = "key" });
        Analytics.Logged += (name, parameters) => Events.Add((name, parameters.ToDictionary(parameter => parameter.Name, parameter => parameter.Value)));
        AdMediator.AdWatchComplete += () => Ends.Add("complete");
        AdMediator.AdWatchDismissed += () => Ends.Add("dismissed");
    }
}
