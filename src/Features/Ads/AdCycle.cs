using System.Collections;

namespace TovraSDK;

/// <summary>
/// The order in which the two formats take turns that cover the screen, so that the part of each is what the back end wants. It begins
/// anywhere in the order, and goes round.
/// </summary>
public sealed class AdCycle : IEnumerable<AdType>
{
    const string RateKey = "interstitialPercentage";
    const int Long = 20;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AdCycle>();
    readonly List<AdType> _cycle = [];
    float _interstitialRate = Preferences.GetFloat(RateKey);
    int _position;

    public AdCycle()
    {
        if (RemoteConfig.IsReady) _interstitialRate = RemoteConfig.InterstitialRate;
        else log.LogVerbose($"creating cycle using stored rate {_interstitialRate / 100:F2}");
        CreateCycle();
    }

    /// <summary>The format whose turn it is.</summary>
    public AdType Peek() => _cycle.Count == 0 ? AdType.Rewarded : _cycle[_position % _cycle.Count];

    /// <summary>Gives the next format its turn.</summary>
    public void Next()
    {
        if (_cycle.Count > 0) _position = (_position + 1) % _cycle.Count;
        log.LogVerbose($"advanced to ad #{_position}; {Peek()} is next");
    }

    /// <summary>Gives the format before this one its turn again.</summary>
    public void Back()
    {
        if (_cycle.Count > 0) _position = (_position + _cycle.Count - 1) % _cycle.Count;
        log.LogVerbose($"rewind to ad #{_position}; {Peek()} is next");
    }

    /// <summary>Begins a new order when the back end wants another mix.</summary>
    public void RegenerateIfRateChanged()
    {
        if (!RemoteConfig.IsReady) return;
        var rate = RemoteConfig.InterstitialRate;
        if (rate.Approximately(_interstitialRate)) return;
        log.LogVerbose("Different rate, start a new cycle!");
        _interstitialRate = rate;
        CreateCycle();
    }

    public IEnumerator<AdType> GetEnumerator() => _cycle.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void CreateCycle()
    {
        _cycle.Clear();
        Preferences.SetFloat(RateKey, _interstitialRate);
        Preferences.Save();
        var part = _interstitialRate / 100;
        var fraction = Fraction.Parse(part);
        var length = fraction.Denominator;
        log.LogVerbose($"creating new cycle with params rate={part:F2},kRew={length - fraction.Numerator},kInter={fraction.Numerator}");
        if (length > Long) Log.Error($"cycle length is {length}; this seems awfully high... ");

        for (var rewarded = 0; _cycle.Count < length;)
        {
            // Whose share lags behind more comes next.
            var (owedRewarded, owedInterstitial) = ((1 - part) * _cycle.Count - rewarded, part * _cycle.Count - (_cycle.Count - rewarded));
            var isInterstitial = owedRewarded.Approximately(owedInterstitial) ? part > 0.5f : owedRewarded < owedInterstitial;
            _cycle.Add(isInterstitial ? AdType.Interstitial : AdType.Rewarded);
            if (!isInterstitial) rewarded++;
        }
        log.LogVerbose(length >= Long ? $"cycle length is {length}! Interstitial rate: {_interstitialRate:F2}"
            : $"Created cycle of {string.Join(',', _cycle.Select(type => type.ToString()[0]))}");
        _position = Chance.Int(0, _cycle.Count);
    }
}
