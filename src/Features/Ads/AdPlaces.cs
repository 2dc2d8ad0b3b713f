namespace TovraSDK;

/// <summary>
/// The ids of the places for ads: the newest that are known, and those with which ads were started in this run. So a format that the back
/// end switches off is off at once, and one that it switches on waits for the next start.
/// </summary>
sealed class AdPlaces
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AdMediator>();

    AdUnitConfig _latestAdUnitIds = AdUnitConfig.Load(), _initializedAdUnitIds = AdUnitConfig.Empty;

    /// <summary>Raised when the back end has named others.</summary>
    public event Action Changed = delegate { };

    /// <summary>Whether any are known.</summary>
    public bool AreKnown => !_latestAdUnitIds.IsEmpty;

    /// <summary>Whether there is one for any format.</summary>
    public bool CanInitWithLatestAdUnits => _latestAdUnitIds is { IsEmpty: false, AreAllNA: false };

    /// <summary>Those with which ads were started.</summary>
    public AdUnitConfig Started => _initializedAdUnitIds;

    /// <summary>Lets ads start with the newest.</summary>
    public void Start() => _initializedAdUnitIds = _latestAdUnitIds.Clone();

    /// <summary>Whether a format is switched off in this run.</summary>
    public bool IsOff(AdType type) => type == AdType.Banned || IsOff(IdOf(_initializedAdUnitIds, type)) || IsOff(IdOf(_latestAdUnitIds, type));

    /// <summary>Takes what the back end says, and keeps it for the next start.</summary>
    public void Receive(AdUnitConfig? updatedAdUnits)
    {
        if (updatedAdUnits is null) return;
        if (updatedAdUnits.IsEmpty)
        {
            log.LogError("UpdateAdUnitIds: received empty ad units");
            return;
        }
        var old = _latestAdUnitIds;
        if (updatedAdUnits.Equals(old)) return;
        _latestAdUnitIds = updatedAdUnits.Clone();
        _latestAdUnitIds.Save();
        if (!old.IsEmpty) TellChange(old.AreAllNA, _latestAdUnitIds.AreAllNA);
        log.LogVerbose($"old ad ids: [{old.ToShortString()}] | new [{_latestAdUnitIds.ToShortString()}]");
        log.Log("ad units have changed");
        if (!_latestAdUnitIds.AreAllNA && !_latestAdUnitIds.Equals(_initializedAdUnitIds)) log.Log("changed ad units will apply next session since they are not NA");
        Changed();
    }

    static bool IsOff(string? id) => string.IsNullOrEmpty(id) || id.IsNA();

    static string? IdOf(AdUnitConfig units, AdType type) => type switch
    {
        AdType.Rewarded => units.Rewarded,
        AdType.Interstitial => units.Interstitial,
        AdType.Banner => units.Banner,
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };

    static void TellChange(bool wereAllNa, bool areAllNa)
    {
        log.LogEvent("ad_units_changed");
        if (!wereAllNa) log.LogEvent(areAllNa ? "ad_units_became_na" : "ad_units_list_changed");
        else if (!areAllNa) log.LogEvent("ad_units_became_non_na");
    }
}
