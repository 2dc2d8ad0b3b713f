namespace TovraSDK;

public sealed partial class ChangeEmail
{
    /// <summary>How far the change has come.</summary>
    public enum ChangeEmailResponseCode
    {
        /// <summary>A code went to the new address.</summary>
        NewEmailVerification,

        /// <summary>A code went to the address that the account has.</summary>
        CurrentEmailVerification,
        WrongCodeRetry, RetriesExhausted, InvalidEmail, Unavailable, InternalError, EmailChangedSuccessfully, EmailAlreadyTaken,
    }

    /// <summary>What comes with an answer.</summary>
    /// <param name="VerifyEmail">Where the code went.</param>
    /// <param name="AuthToken">Signs in after the change; never to be logged.</param>
    public readonly record struct ChangeEmailResult(string VerifyEmail, string AuthToken);

    /// <summary>Reads an answer.</summary>
    public sealed class ServerResponse : ServerResponse<ChangeEmailResult, ChangeEmailResponseCode>
    {
        public ServerResponse()
        {
            AddResponseMapping("tovraEmailChangeConfirmation", ChangeEmailResponseCode.NewEmailVerification);
            AddResponseMapping("tovraEmailChangeVerification", ChangeEmailResponseCode.CurrentEmailVerification);
            AddResponseMapping("codeWrongRetry", ChangeEmailResponseCode.WrongCodeRetry);
            AddResponseMapping("retriesExhausted", ChangeEmailResponseCode.RetriesExhausted);
            AddResponseMapping("invalidEmail", ChangeEmailResponseCode.InvalidEmail);
            AddResponseMapping("unavailable", ChangeEmailResponseCode.Unavailable);
            AddResponseMapping("internalError", ChangeEmailResponseCode.InternalError);
            AddResponseMapping("emailChangeConfirmed", ChangeEmailResponseCode.EmailChangedSuccessfully);
            AddResponseMapping("emailAlreadyTaken", ChangeEmailResponseCode.EmailAlreadyTaken);
        }

        public override bool Success => ResponseCode
            is ChangeEmailResponseCode.EmailChangedSuccessfully or ChangeEmailResponseCode.CurrentEmailVerification or ChangeEmailResponseCode.NewEmailVerification;

        protected override string ResultCodeKeyName => "action";

        protected override ChangeEmailResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) => new(data.TextOrEmpty("verifyEmail"), data.TextOrEmpty("authToken"));
    }
}
