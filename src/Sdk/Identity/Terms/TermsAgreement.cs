using System.Globalization;

namespace TovraSDK;

/// <summary>
/// The gate before everything that collects data: whether the player has agreed to the terms of this version. It shows its window
/// when nobody else asks for the agreement, and releases all who wait for it.
/// </summary>
public sealed partial class TermsAgreement : Singleton<TermsAgreement, TermsAgreementResourceFactory>
{
    const string kTERMS_AGREEMENT_VERSION = "1.0.3";
    const string VersionKey = "termsAgreementVersion", TimestampKey = "termsAgreementTimestamp";
    const int MostPasses = 100;

    static readonly List<Action?> TermsStatusObservers = [];
    readonly ITovraCustomLogger _log = ULogPrefixer.Get<TermsAgreement>();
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
    public bool AreTermsAgreed => _termsAreAgreed = TestLoops.IsTestScenario || _termsAreAgreed
        || IsCurrentVersionStored;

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
            _log.LogErrorQueued($"Failed to parse terms agreement timestamp: {text}");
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
        _log.LogQueued("showing standard Tovra terms dialog");
        tovraTermsWindow.Alive()?.Active = true;
    }

    /// <summary>Called when the player agrees to the terms.</summary>
    public void OnTermsAgreedButtonPressed() => SaveTermsAgreementTimeAndVersion();

    /// <summary>Writes down the agreement and releases all who wait for it; the window has done its work.</summary>
    public void SaveTermsAgreementTimeAndVersion()
    {
        _log.Log("saving terms agreement time and version");
        var now = (App.Clock.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalMilliseconds.ToString(CultureInfo.InvariantCulture);
        _log.Log($"Saving terms agreement for {kTERMS_AGREEMENT_VERSION}: {now}");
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
                _log.LogError("infinite loop detected in DispatchTermsAgreedEvent, breaking out of the loop");
                TermsStatusObservers.Clear();
                return;
            }
            var waiting = TermsStatusObservers.ToArray();
            TermsStatusObservers.Clear();
            foreach (var observer in waiting)
            {
                try { observer?.Invoke(); }
                catch (Exception e) { _log.Log(e, nameof(SaveTermsAgreementTimeAndVersion)); }
            }
        }
    }

    /// <inheritdoc/>
    protected override void Disabled() => tovraTermsWindow.Alive()?.Destroy();
}

/// <summary>Makes the service from its template, which holds the window.</summary>
public sealed class TermsAgreementResourceFactory : FromResourcesFolderFactory<TermsAgreement>
{
    /// <inheritdoc/>
    protected override string ResourcePath => "Prefabs/Terms Agreement";
}
