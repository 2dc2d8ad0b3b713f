/*
 * Takes the player through the codes of an e-mail change, with one object serving however many
 * codes the back end asks for. AskAsync sends each typed code together with the new address, and
 * React sorts the answer: a request for another code renews the screen, while a confirmed change
 * completes it. ChangeEmail awaits Verification and carries on with the answer it yields, so
 * _lastResponse has to hold the newest answer that moved the change forward.
 */
using static TovraSDK.ChangeEmail;

namespace TovraSDK;

/// <summary>The codes that an e-mail change takes, one after the other: from the old address, then from the new one.</summary>
/// <param name="handler">The screen on which the player types them.</param>
/// <param name="desiredEmail">The new address.</param>
/// <param name="lastResponse">The answer that asks for the first code.</param>
public sealed class ChangeEmailVerification(
    IVerificationHandler handler, string desiredEmail, IServerResponse<ChangeEmailResult, ChangeEmailResponseCode> lastResponse)
    : AccountVerification<IServerResponse<ChangeEmailResult, ChangeEmailResponseCode>>(handler)
{
    IServerResponse<ChangeEmailResult, ChangeEmailResponseCode> _lastResponse = lastResponse;

    /// <summary>Ends with the answer that confirms the change, or is cancelled.</summary>
    public TaskCompletionSource<IServerResponse<ChangeEmailResult, ChangeEmailResponseCode>> Verification { get; } =
        MainThread.Completion<IServerResponse<ChangeEmailResult, ChangeEmailResponseCode>>();

    public override void AboutToShowVerificationView()
    {
        base.AboutToShowVerificationView();
        DisplayVerificationAlert();
    }

    protected override Task<IServerResponse<ChangeEmailResult, ChangeEmailResponseCode>> AskAsync(string verificationCode) =>
        RequestAsync(new() { ["code"] = verificationCode, ["newEmail"] = desiredEmail });

    protected override void React(IServerResponse<ChangeEmailResult, ChangeEmailResponseCode> response)
    {
        switch (response.ResponseCode)
        {
            case ChangeEmailResponseCode.CurrentEmailVerification or ChangeEmailResponseCode.NewEmailVerification:
                _lastResponse = response;
                DisplayVerificationAlert();
                break;
            // Leaves _lastResponse alone, since this answer only rejects the typed code and the
            // pending request still stands.
            case ChangeEmailResponseCode.WrongCodeRetry:
                Log.Log("wrong code, retry");
                Handler.SetInvalidCode();
                break;
            case ChangeEmailResponseCode.RetriesExhausted:
                GiveUp(RetriesExhaustedAlert);
                break;
            case ChangeEmailResponseCode.EmailChangedSuccessfully:
                // Has to be stored before the screen is told, because Complete hands over
                // _lastResponse. With the older answer ChangeEmail would see a request for a code
                // and open another verification instead of signing in with the AuthToken.
                _lastResponse = response;
                Handler.SetVerificationComplete();
                break;
            default:
                Log.LogError($"Unexpected response code: {response.ResponseCode}");
                GiveUp(Alert.SomethingWentWrong().Show);
                break;
        }
    }

    /// <summary>
    /// Surfaces as an OperationCanceledException in ChangeEmailAddressAsync, which logs it and
    /// shows no alert. The Try form keeps a second ending from throwing.
    /// </summary>
    protected override void Cancel() => Verification.TrySetCanceled();

    protected override void Complete() => Verification.TrySetResult(_lastResponse);

    void DisplayVerificationAlert()
    {
        var (title, purpose) = _lastResponse.ResponseCode == ChangeEmailResponseCode.NewEmailVerification
            ? ("Verify New Email", " to confirm your change")
            : ("Verify Current Email", "");
        var address = _lastResponse.Result.VerifyEmail;
        Handler.ResetUI();
        Handler.TopText = title;
        Handler.BodyText = string.Format(VerificationHandler.kVERIFICATION_CODE_SUBJECT, address);
        Alert.Tell(title, $"Please check {address} for a 6 digit code{purpose}.");
    }
}
