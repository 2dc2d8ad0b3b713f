/*
 * Holds the latest ids for ads and decides what a change to them does in the running session.
 * FetchAdUnitsFireAndForget gets them from the back end and passes them to OnAdUnitsReceived,
 * which stores them and hides formats that became NA; then the fetch attempts the start of ads or
 * has the terms shown without them. IsAdNa weighs the latest ids against those the controllers
 * were created with, so a format can be switched off during a run but not back on.
 */
namespace TovraSDK;

// The ids of the places for ads.
public sealed partial class AdMediator
{
    const string kGET_AD_UNIT_ID_LIST_FUNCTION_NAME = "getGameAdUnitIdList";
    /// <summary>
    /// Replaced as a whole by a copy, and not set to null: Empty stands for no ids yet.
    /// </summary>
    AdUnitConfig _latestAdUnitIds = AdUnitConfig.Empty;

    /// <summary>Takes new ids of the places for ads, and keeps them for the next start.</summary>
    public void OnAdUnitsReceived(AdUnitConfig? updatedAdUnits)
    {
        // Null is passed over in silence and an empty set is logged as an error; neither
        // overwrites the ids at hand.
        if (updatedAdUnits is null) return;
        if (updatedAdUnits.IsEmpty)
        {
            _log.LogError("UpdateAdUnitIds: received empty ad units");
            return;
        }
        var old = _latestAdUnitIds;
        // The same ids again cause no saving, no events and no hiding.
        if (updatedAdUnits.Equals(old)) return;
        _latestAdUnitIds = updatedAdUnits.Clone();
        _latestAdUnitIds.Save();
        // The first ids have nothing to be compared with, so they aren't reported as a change.
        if (!old.IsEmpty) TellChange(old.AreAllNA, _latestAdUnitIds.AreAllNA);
        _log.LogVerbose($"old ad ids: [{old.ToShortString()}] | new [{_latestAdUnitIds.ToShortString()}]");
        _log.Log("ad units have changed");
        if (!_latestAdUnitIds.AreAllNA && !_latestAdUnitIds.Equals(_initializedAdUnitIds)) _log.Log("changed ad units will apply next session since they are not NA");
        // Before that the controllers may still be null, and HideWhatIsNa uses them unchecked.
        if (IsReady) HideWhatIsNa();
    }

    /// <summary>Whether a format is switched off in this run: at once when the back end says so, and until the next start when it was off at this one.</summary>
    public bool IsAdNa(AdType adType) => adType == AdType.Banned || IsOff(IdOf(_initializedAdUnitIds, adType)) || IsOff(IdOf(_latestAdUnitIds, adType));

    /// <summary>Writes into a log why there are no ads now.</summary>
    public void LogReasonWhyMediatorNotReady(ICustomLogger log)
    {
        // The first match wins, in the same order as the checks in AttemptInitialization: with no
        // ids and ads disabled, the log names just the ids.
        if (TestLoops.IsTestScenario) log.Log("mediator not ready - test scenario");
        else if (_latestAdUnitIds.IsEmpty || _latestAdUnitIds.AreAllNA) log.Log("mediator not ready - empty or NA ad units");
        else if (!EnvironmentHelper.AdsEnabled) log.LogWarning("mediator not ready - ads are disabled");
        else if (!TermsAgreement.Instance.AreTermsAgreed) log.LogError("mediator not ready - terms weren't agreed to");
        else log.LogError($"mediator not ready - mediator state {State}");
    }

    /// <summary>
    /// Up to five tries are made before the outer catch sees a failure. As nobody can await this
    /// method, it has to deal with each outcome itself.
    /// </summary>
    async void FetchAdUnitsFireAndForget()
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            _log.Log("fetching ad units from server");
            // The start waits for the terms, and the terms for this call, so it must not wait until the back end is ready.
            var reply = await TaskUtil.CreateRetryableTask(
                () => CloudFunctions.CallHttpsFunctionAsync(kGET_AD_UNIT_ID_LIST_FUNCTION_NAME, options: new()),
                "FetchAdUnits", numAttempts: 5, token, backoffBaseSeconds: 2);
            // Keeps a late reply from changing the ids after the mediator is gone.
            token.ThrowIfCancellationRequested();
            var fetched = AdUnitConfig.From(reply.Values);
            OnAdUnitsReceived(fetched);
            // If a start is already under way or done, the new ids are merely stored.
            if (!fetched.AreAllNA && State == InitializationState.Uninitialized)
            {
                InternalState = "init_with_fetched";
                AttemptInitialization();
            }
            // A start that has just begun has already moved State on, so this call then does
            // nothing.
            LaunchTovraTermsAgreementIfAdsWontInit();
        }
        catch (OperationCanceledException)
        {
            _log.LogWarning("FetchAdUnits: task was canceled");
        }
        catch (Exception e)
        {
            // Without any ids the player must retry or leave; with ids from before, the failure
            // stays out of sight and only the terms may need asking.
            if (_latestAdUnitIds.IsEmpty)
            {
                _log.LogError("FetchAdUnits: failed to fetch ad units ");
                new Alert("Error R11", "Could not communicate with server. Please make sure you are connected to the internet and try again.", cancelable: true)
                    .SetPositiveButton("Retry", FetchAdUnitsFireAndForget, dismissOnClick: true)
                    .SetNegativeButton("Exit", AppUtil.ExitGame, dismissOnClick: true)
                    .Show();
            }
            else LaunchTovraTermsAgreementIfAdsWontInit();
            _log.Log(e, nameof(FetchAdUnitsFireAndForget));
        }
    }

    // Where ads start they ask for the terms; where they don't, nobody else would.
    void LaunchTovraTermsAgreementIfAdsWontInit()
    {
        // During a start the terms are left to AskForTermsIfNobodyDid, so a second dialog isn't
        // asked for here.
        if (State != InitializationState.Uninitialized || (EnvironmentHelper.AdsEnabled && TermsAgreement.Instance.AreTermsAgreed)) return;
        _log.LogWarning("launching Tovra terms agreement dialog because ads won't initialize in this session");
        InternalState = "wait_tovra_terms";
        TermsAgreement.Instance.ShowStandardTovraTermsDialog();
    }

    /// <summary>
    /// Looks at the latest ids alone, because a format that was off at the start already has a
    /// BannedAdController.
    /// </summary>
    void HideWhatIsNa()
    {
        Hide(AdType.Rewarded, RewardedAdController!);
        Hide(AdType.Interstitial, InterstitialAdController!);
        Hide(AdType.Banner, BannerAdController!);

        void Hide(AdType type, IAdController controller)
        {
            if (!IdOf(_latestAdUnitIds, type).IsNA()) return;
            _log.Log($"{type.ToString().ToLowerInvariant()} ads NA");
            controller.Hide();
        }
    }

    /// <summary>
    /// A missing id counts the same as NA.
    /// </summary>
    static bool IsOff(string? id) => string.IsNullOrEmpty(id) || id.IsNA();

    /// <summary>
    /// Banned has no id and throws, so callers must rule it out first, as IsAdNa does.
    /// </summary>
    static string? IdOf(AdUnitConfig units, AdType adType) => adType switch
    {
        AdType.Rewarded => units.Rewarded,
        AdType.Interstitial => units.Interstitial,
        AdType.Banner => units.Banner,
        _ => throw new ArgumentOutOfRangeException(nameof(adType)),
    };

    /// <summary>
    /// From all NA to one usable id, ad_units_changed and ad_units_became_non_na are sent; from
    /// usable to all NA, ad_units_became_na is the second event. If both are all NA, the first
    /// event stands alone.
    /// </summary>
    static void TellChange(bool wereAllNa, bool areAllNa)
    {
        ULog.LogEvent("ad_units_changed");
        if (!wereAllNa) ULog.LogEvent(areAllNa ? "ad_units_became_na" : "ad_units_list_changed");
        else if (!areAllNa) ULog.LogEvent("ad_units_became_non_na");
    }
}
