namespace Pelmora.Platform;

/// <summary>Ads that cover the screen until the player closes them. Meanwhile the app below stands still: see <see cref="App.Cover"/>.</summary>
public sealed class FullScreenAds : AdSupply
{
    const double SecondsToLoad = 5;
    static readonly AdReward reward = new("play", 1);
    readonly bool isRewarded;

    internal FullScreenAds(AdFormat format) : base(format, SecondsToLoad) => isRewarded = format == AdFormat.Rewarded;

    /// <summary>How the service answers <see cref="Show"/>.</summary>
    public Answer ShowAnswer { get; set; } = Answer.Soon;

    /// <summary>Raised when the ad is on screen.</summary>
    public Signal<AdEvent> Displayed { get; } = new();

    /// <summary>Raised when an ad couldn't be shown; no other event of it follows.</summary>
    public Signal<AdEvent> DisplayFailed { get; } = new();

    /// <summary>Raised when the player has earned the reward, before the ad has gone.</summary>
    public Signal<AdEvent> RewardReceived { get; } = new();

    /// <summary>Raised when the ad has gone, and the app runs again.</summary>
    public Signal<AdEvent> Hidden { get; } = new();

    /// <summary>Whether a loaded ad waits to be shown. Each is shown once.</summary>
    public bool IsReady(string adUnit) => Ready?.Event.AdUnit == adUnit;

    /// <summary>Shows the loaded ad; unless the service is late, it covers the screen when this returns.</summary>
    public void Show(string adUnit, string? customData = null)
    {
        CustomData = customData;
        if (!IsReady(adUnit) || Ready is not { } ready)
        {
            Fail(new(adUnit), AdErrorCode.AdNotReady);
            return;
        }
        Ready = null;
        if (ShowAnswer == Answer.Soon) Open(ready.Ad, ready.Event);
        else
        {
            ShowAnswer.Then(isYes =>
            {
                if (isYes) Open(ready.Ad, ready.Event);
                else Fail(ready.Event, AdErrorCode.Unspecified);
            });
        }
    }

    void Open(HouseAd ad, AdEvent told)
    {
        if (App.Cover is not null)
        {
            Fail(told, AdErrorCode.AlreadyShowing);
            return;
        }
        var thing = Build(ad);
        var screen = thing.Get<AdScreen>()!;
        screen.Opened.Add(() =>
        {
            Displayed.Raise(told);
            RevenuePaid.Raise(told);
        });
        screen.Watched.Add(AdMediation.Banner.EndLeaving);
        if (isRewarded) screen.Watched.Add(() => RewardReceived.Raise(told with { Reward = reward }));
        screen.Clicked.Add(() => Clicked.Raise(told));
        screen.Closed.Add(() => Hidden.Raise(told));
        App.Cover = Scenes.Kept.Add(thing);
    }

    void Fail(AdEvent told, AdErrorCode code) =>
        Answer.Soon.Then(_ => DisplayFailed.Raise(told with { Error = new(code, "the ad can't be shown") }));
}
