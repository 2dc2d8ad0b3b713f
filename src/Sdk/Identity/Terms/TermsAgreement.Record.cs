namespace TovraSDK;

// The back end keeps a record of the agreement, too: sent once a user and run when it doesn't have ours.
public sealed partial class TermsAgreement
{
    const string kUPDATE_TERMS_AGREEMENT_FUNC = "termsAgreement";
    const double AllowedDifference = 120_000;
    static Auth.UserSnapshot? _inFlightTermsAgreedUser;

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        AdMediation.Initialized.Add(OnAdMediationInitialized);
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        if (!WasInitialized) return;
        AdMediation.Initialized.Remove(OnAdMediationInitialized);
    }

    // The ads have no window of their own that asks for the agreement, so this one does.
    void OnAdMediationInitialized(bool succeeded)
    {
        _log.Log("ad mediation initialized");
        if (AreTermsAgreed) DispatchTermsAgreedEvent();
        else ShowStandardTovraTermsDialog();
    }

    /// <summary>Compares the agreement with the one that the back end has on record, and has it recorded anew where they differ.</summary>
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
                _log.LogErrorQueued($"missing {(AgreedTermsVersion.HasValue() ? "timestamp" : "version")}! re-recording terms agreement");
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
            _log.Log(e, "TermsAgreement:URC");
            SaveTermsAgreementTimeAndVersion();
        }
    }

    async void RecordTermsAgreementFireAndForget()
    {
        _log.LogQueued($"recording terms agreement v {kTERMS_AGREEMENT_VERSION}");
        try
        {
            await TaskUtil.CreateRetryableTask(() => UpdateTermsAgreement(AgreedTermsVersion.Value, AgreedTermsTimestamp.Value),
                nameof(TermsAgreement), numAttempts: 5, App.Exit, backoffBaseSeconds: 2);
        }
        catch (OperationCanceledException)
        {
            _log.LogWarning("ConfirmTermsAgreementFireAndForget() => task was canceled");
        }
        catch (Exception e)
        {
            ULog.Log(e, nameof(RecordTermsAgreementFireAndForget));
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
            _log.Log("successfully upgraded users terms of agreement");
        }
        catch (OperationCanceledException)
        {
            Log.Info("Task canceled.");
        }
        catch (Exception e)
        {
            if (e.TryGetException<FunctionException>(out var refused))
                _log.LogError($"Failed to update terms agreement. Error: {refused.Code}]\n Message: {refused.Message}");
        }
    }
}
