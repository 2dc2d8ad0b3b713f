using System.Globalization;

namespace TovraSDK;

/// <summary>
/// The gate before everything that collects data: whether the player has agreed to the terms of this version. It shows its window
/// when nobody else asks for the agreement, and releases all who wait for it.
/// </summary>
public sealed class TermsAgreement : Singleton<TermsAgreement, TermsAgreementResourceFactory>
{
    const string kTERMS_AGREEMENT_VERSION = "1.0.3";
    const string VersionKey = "termsAgreementVersion", TimestampKey = "termsAgreementTimestamp";
    const int MostPasses = 100;
    const string kUPDATE_TERMS_AGREEMENT_FUNC = "termsAgreement";
    const double AllowedDifference = 120_000;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<TermsAgreement>();
    static readonly List<Action?> TermsStatusObservers = [];

    static Auth.UserSnapshot? _inFlightTermsAgreedUser;

    bool _termsAreAgreed;

    static TermsAgreement() => App.OnReset(() =>
    {
        TermsStatusObservers.Clear();
        _inFlightTermsAgreedUser = null;
    });

    /// <summary>Runs its listeners once: at once when the terms are agreed, else as soon as they are.</summary>
    public event Action AgreedImmediate
    {
        add
        {
            if (AreTermsAgreed) value();
            else TermsStatusObservers.Add(value);
        }
        remove => TermsStatusObservers.Remove(value);
    }

    /// <summary>The window that asks; inactive until it is needed.</summary>
    public SceneObject? tovraTermsWindow { get; init; }

    /// <summary>Whether the terms of this version are agreed.</summary>
    public bool AreTermsAgreed => _termsAreAgreed = TestLoops.IsTestScenario || _termsAreAgreed || IsCurrentVersionStored;

    /// <summary>The version of the terms that the player agreed to, if any.</summary>
    public IOptional<string> AgreedTermsVersion =>
        Preferences.GetText(VersionKey) is { Length: > 0 } version ? Optional.Of(version) : Optional.Empty<string>();

    /// <summary>When the player agreed to the terms, in milliseconds since 1970, if ever.</summary>
    public IOptional<double> AgreedTermsTimestamp
    {
        get
        {
            var text = Preferences.GetText(TimestampKey);
            if (text == "") return Optional.Empty<double>();
            if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var time)) return Optional.Of(time);
            log.LogErrorQueued($"Failed to parse terms agreement timestamp: {text}");
            Preferences.Delete(TimestampKey);
            Preferences.Save();
            return Optional.Empty<double>();
        }
    }

    bool IsCurrentVersionStored =>
        AgreedTermsVersion.HasValue() && AgreedTermsVersion.Value == kTERMS_AGREEMENT_VERSION && AgreedTermsTimestamp.HasValue();

    /// <summary>Ends once the terms are agreed; cancelled when the application ends before.</summary>
    public async Task WaitForTermsAgreementAsync()
    {
        if (AreTermsAgreed) return;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        var agreed = MainThread.Completion<bool>();
        AgreedImmediate += () => agreed.TrySetResult(true);
        await agreed.Task.WaitAsync(token);
    }

    /// <summary>Asks the player to agree to the terms.</summary>
    public void ShowStandardTovraTermsDialog()
    {
        log.LogQueued("showing standard Tovra terms dialog");
        tovraTermsWindow.Alive()?.Active = true;
    }

    /// <summary>Called when the player agrees to the terms.</summary>
    public void OnTermsAgreedButtonPressed() => SaveTermsAgreementTimeAndVersion();

    /// <summary>Writes down the agreement and releases all who wait for it; the window has done its work.</summary>
    public void SaveTermsAgreementTimeAndVersion()
    {
        log.Log("saving terms agreement time and version");
        var now = (App.Clock.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalMilliseconds.ToString(CultureInfo.InvariantCulture);
        log.Log($"Saving terms agreement for {kTERMS_AGREEMENT_VERSION}: {now}");
        Preferences.SetText(TimestampKey, now);
        Preferences.SetText(VersionKey, kTERMS_AGREEMENT_VERSION);
        Preferences.Save();
        DispatchTermsAgreedEvent();
        Object.Alive()?.Active = false;
    }

    /// <summary>Calls all who wait; those who join meanwhile come in the next pass.</summary>
    public void DispatchTermsAgreedEvent()
    {
        for (var pass = 0; TermsStatusObservers.Count > 0; pass++)
        {
            if (pass > MostPasses)
            {
                log.LogError("infinite loop detected in DispatchTermsAgreedEvent, breaking out of the loop");
                TermsStatusObservers.Clear();
                return;
            }
            var waiting = TermsStatusObservers.ToArray();
            TermsStatusObservers.Clear();
            foreach (var observer in waiting)
            {
                try { observer?.Invoke(); }
                catch (Exception e) { log.Log(e, nameof(SaveTermsAgreementTimeAndVersion)); }
            }
        }
    }

    /// <summary>
    /// Compares the agreement with the one that the back end has on record, and has it recorded anew where they differ: once a user and
    /// run.
    /// </summary>
    public void CompareWith(string? recordedVersion, double recordedAt)
    {
        try
        {
            if (!Auth.User.IsAuthenticated || !AreTermsAgreed) return;
            if (TestLoops.IsTestScenario) SaveTermsAgreementTimeAndVersion();
            else if (AgreedTermsVersion.HasValue() && AgreedTermsTimestamp.HasValue())
            {
                if (recordedVersion == kTERMS_AGREEMENT_VERSION && recordedAt + AllowedDifference >= AgreedTermsTimestamp.Value) return;
            }
            else
            {
                log.LogErrorQueued($"missing {(AgreedTermsVersion.HasValue() ? "timestamp" : "version")}! re-recording terms agreement");
                SaveTermsAgreementTimeAndVersion();
            }
            var user = Auth.User.Snapshot();
            // Not "==": before the first record, this also holds for a guest.
            if (user.Equals(_inFlightTermsAgreedUser)) return;
            _inFlightTermsAgreedUser = user;
            RecordTermsAgreementFireAndForget();
        }
        catch (Exception e)
        {
            log.Log(e, "TermsAgreement:URC");
            SaveTermsAgreementTimeAndVersion();
        }
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        AdMediation.Initialized.Add(OnAdMediationInitialized);
    }

    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        if (!WasInitialized) return;
        AdMediation.Initialized.Remove(OnAdMediationInitialized);
    }

    protected override void Disabled() => tovraTermsWindow.Alive()?.Destroy();

    // The ads have no window of their own that asks for the agreement, so this one does.
    void OnAdMediationInitialized(bool succeeded)
    {
        log.Log("ad mediation initialized");
        if (AreTermsAgreed) DispatchTermsAgreedEvent();
        else ShowStandardTovraTermsDialog();
    }

    async void RecordTermsAgreementFireAndForget()
    {
        log.LogQueued($"recording terms agreement v {kTERMS_AGREEMENT_VERSION}");
        try
        {
            await TaskUtil.CreateRetryableTask(() => UpdateTermsAgreement(AgreedTermsVersion.Value, AgreedTermsTimestamp.Value),
                nameof(TermsAgreement), numAttempts: 5, App.Exit, backoffBaseSeconds: 2);
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("ConfirmTermsAgreementFireAndForget() => task was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(RecordTermsAgreementFireAndForget));
        }
    }

    // A refused record is told in the log and not sent again in this run: the local agreement stands.
    async Task UpdateTermsAgreement(string termsAgreedVersion, double termsAgreedAt)
    {
        Log.Info($"TermsAgreement.UpdateTermsAgreement({termsAgreedVersion}, {termsAgreedAt})");
        var call = CloudFunctions.CallHttpsFunctionAsync(kUPDATE_TERMS_AGREEMENT_FUNC,
            new() { ["termsAgreedAt"] = termsAgreedAt, ["termsAgreedVersion"] = termsAgreedVersion });
        try
        {
            await call;
            log.Log("successfully upgraded users terms of agreement");
        }
        catch (OperationCanceledException)
        {
            Log.Info("Task canceled.");
        }
        catch (Exception e)
        {
            if (e.TryGetException<FunctionException>(out var refused))
                log.LogError($"Failed to update terms agreement. Error: {refused.Code}]\n Message: {refused.Message}");
        }
    }
}

/// <summary>Makes the service from its template, which holds the window.</summary>
public sealed class TermsAgreementResourceFactory : FromResourcesFolderFactory<TermsAgreement>
{
    protected override string ResourcePath => "Prefabs/Terms Agreement";
}
