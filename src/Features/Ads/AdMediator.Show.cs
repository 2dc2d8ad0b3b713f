
namespace TovraSDK;

// The ad before a play: which one comes, and whether one comes at all.
public sealed partial class AdMediator
{
    const string AdInProgressKey = "adInProgress";
    string? _customData;

    /// <summary>Whether the next play begins with an ad, as far as that can be known before.</summary>
    public static bool IsAdDue => IsReady && Preferences.GetInt(AdInProgressKey) == 0
        && (Instance.CanBeShown(AdType.Rewarded) || Instance.CanBeShown(AdType.Interstitial)) && !Instance.IsNextPlayFree(out _);

    /// <summary>Shows the ad before a play; false when there is none, and then no event follows.</summary>
    public bool ShowAd()
    {
        var log = ULogPrefixer.Get("AdMediator:ShowAd");
        if (Preferences.GetInt(AdInProgressKey) == 1)
        {
            // The app has ended in the middle of the last ad; that was the ad's fault, or enough of it for the player.
            SkipNextAd(false);
            log.Log("Player had a previous ad in progress. Skipping ad...");
            ULog.LogEvent("ad_bypass", "generic_string_param", 1);
            return false;
        }
        _adCycle.RegenerateIfRateChanged();
        SkipWhatCanNotBeShown();
        var type = _adCycle.Peek();
        AdFinished = false;
        log.LogVerbose($"current ad type: [{type}]");
        if (!IsAbleToShowAd(type))
        {
            if (IsReady && IsAdNa(type)) ULog.LogEvent("ad_id_is_na", "ad_type", type.ToString());
            return false;
        }
        if (IsNextPlayFree(out var reason))
        {
            log.Log($"skipping ad: {reason}");
            _mediatorConfig!.DeductFreePlay();
            return false;
        }
        try
        {
            return ControllerOf(type).Show(_customData) || ShowOtherInstead(type, log);
        }
        catch (Exception e)
        {
            ULog.Log(e, "AdMediator:ShowAd");
            return false;
        }
    }

    /// <summary>Whether the next play begins without an ad, with a reason for the log.</summary>
    public bool IsNextPlayFree(out string reason)
    {
        reason = "";
        return _mediatorConfig is { } config && config.NextPlayIsFree(out reason);
    }

    /// <summary>Whether an ad of a format may be shown now; why not stands in the log.</summary>
    public bool IsAbleToShowAd(AdType adType)
    {
        var log = ULogPrefixer.Get($"AdMediator: IsAbleToShowAd [{adType}]");
        if (!IsReady)
        {
            LogReasonWhyMediatorNotReady(log);
            return false;
        }
        if (IsNewerThanLatestLiveBuild())
        {
            log.LogError("Failed - Reason: Latest live version");
            return false;
        }
        var reason = adType switch
        {
            AdType.Banned => "will never show",
            _ when IdOf(_latestAdUnitIds, adType).IsNA() => "ad unit id is NA",
            AdType.Banner when !_allowBanners => "banners are not currently allowed",
            _ => null,
        };
        if (reason is null) return true;
        log.Log($"Failed - {reason}");
        return false;
    }

    /// <summary>Sets a text that goes along with every ad from now on.</summary>
    public void SetCustomData(string? customData)
    {
        _customData = customData;
        Log.Info($"AdMediator: Custom data for the next ad watch = [{customData}]");
    }

    /// <summary>Sets whether the next ad is left out.</summary>
    public void SkipNextAd(bool toggle)
    {
        Preferences.SetInt(AdInProgressKey, toggle ? 1 : 0);
        Preferences.Save();
        Log.Info($"AdMediator: SkipNextAd() [{toggle}]");
    }

    bool CanBeShown(AdType type) => IsReady && !IsAdNa(type);

    IAdController ControllerOf(AdType type) => type == AdType.Interstitial ? InterstitialAdController! : RewardedAdController!;

    void SkipWhatCanNotBeShown()
    {
        if (CanBeShown(_adCycle.Peek()) || !_adCycle.Any(CanBeShown)) return;
        while (!CanBeShown(_adCycle.Peek())) _adCycle.Next();
        _log.LogWarning($"ShowAd() - skipped to {_adCycle.Peek()} in cycle");
    }

    bool ShowOtherInstead(AdType type, ITovraCustomLogger log)
    {
        var otherType = type == AdType.Rewarded ? AdType.Interstitial : AdType.Rewarded;
        var (preferred, other) = (ControllerOf(type), ControllerOf(otherType));
        if (!CanBeShown(otherType) || preferred.AdReady || !other.AdReady) return false;
        log.LogWarning($"{type} was not ready but {otherType} is");
        _adCycle.Back(); // When the other one has ended, it is this one's turn again.
        var shows = other.Show(_customData);
        if (!shows) _adCycle.Next();
        ULog.LogEvent("ad_not_ready_swap", new AnalyticsParameter("ad_type", type.ToString()), new("preferred_ad_wait_time", preferred.AdWaitTime));
        return shows;
    }

    // A version that makes no sense must not keep anybody from what comes after the ad.
    bool IsNewerThanLatestLiveBuild()
    {
        var latest = RemoteConfig.GetLatestLiveBuild();
        try
        {
            return RizizeZUZ.Version.Compare(latest, App.Version) < 0;
        }
        catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException)
        {
            _log.LogError($"can't compare the latest live build '{latest}' with this one, '{App.Version}'");
            return false;
        }
    }
}
