namespace TovraSDK;

/// <summary>The code that the end of an account takes.</summary>
/// <param name="handler">The screen on which the player types it.</param>
/// <param name="lastResult">The answer that asks for the code.</param>
public sealed class DeleteAccountVerification(IVerificationHandler handler, ActionRequestResult lastResult) : AccountVerification<ActionRequestResult>(handler)
{
    /// <summary>Called when the code was right and the account is gone.</summary>
    public Action<DeleteAccountResult> OnVerified { get; set; } = delegate { };

    /// <summary>Called when the player has left, or couldn't go on.</summary>
    public Action OnCancelled { get; set; } = delegate { };

    public override void AboutToShowVerificationView()
    {
        base.AboutToShowVerificationView();
        Handler.ResetUI();
        Handler.TopText = "Verify Tovra Email";
        Handler.BodyText = string.Format(VerificationHandler.kVERIFICATION_CODE_SUBJECT, lastResult.Email);
        Alert.Tell("Verify Tovra Email!", $"You'll need to verify your Tovra email! Please check {lastResult.Email} for a 6 digit code.", "Okay!");
    }

    protected override async Task<ActionRequestResult> AskAsync(string verificationCode) =>
        ActionRequestResult.From(await CloudFunctions.CallHttpsFunctionAsync("handleDeleteVerification", new() { ["code"] = verificationCode }, CloudFunctions.Paying));

    protected override void React(ActionRequestResult result)
    {
        switch (result.ToAccountDeleteResult())
        {
            case DeleteAccountResult.Success:
                Log.Log("verification complete");
                Handler.SetVerificationComplete();
                break;
            case DeleteAccountResult.WrongCodeRetry:
                Log.LogVerbose("wrong code, retry");
                Handler.SetInvalidCode();
                break;
            case DeleteAccountResult.RetriesExhausted:
                GiveUp(RetriesExhaustedAlert);
                break;
            case DeleteAccountResult.Failure:
                GiveUp(Alert.SomethingWentWrong().Show);
                break;
            default:
                Log.LogError($"unexpected code '{result.Action}'");
                Handler.SetInvalidCode();
                break;
        }
    }

    protected override void Cancel() => OnCancelled();

    protected override void Complete() => OnVerified(DeleteAccountResult.Success);
}
