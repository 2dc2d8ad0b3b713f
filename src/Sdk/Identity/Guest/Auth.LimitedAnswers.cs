namespace TovraSDK;

// What the back end answers about guests, and what follows from it.
public static partial class Auth
{
    /// <summary>How a guest's sign-in went.</summary>
    public enum LimitedSignInResponseCode { Success, InvalidLuidFormat, Failed }

    /// <summary>How it went to move what a guest has earned into a standard account.</summary>
    public enum LimitedLinkResponseCode { Success, AlreadyUsed, TooManyLinksRecently, TooMuchCrossover, Failed }

    /// <summary>The guest of this device.</summary>
    /// <param name="Luid">The guest's uid.</param>
    /// <param name="Token">Signs the guest in; never to be logged.</param>
    public sealed record LimitedSignInResponse(string Luid, string Token);

    /// <summary>Whose points moved where.</summary>
    /// <param name="Uid">The standard account.</param>
    /// <param name="Luid">The guest.</param>
    public sealed record LimitedLinkResponse(string? Uid, string? Luid);

    /// <summary>How it went to move what the guest has earned into a standard account.</summary>
    /// <param name="ResponseCode">What the back end answered.</param>
    /// <param name="RequestConfirmation">Whether the player must agree to lose the points.</param>
    public readonly record struct AccountLinkResult(LimitedLinkResponseCode ResponseCode, bool RequestConfirmation)
    {
        /// <summary>The guest's points have moved.</summary>
        public static AccountLinkResult Success { get; } = new(LimitedLinkResponseCode.Success, false);

        /// <summary>The guest's points haven't moved, and there is nothing to ask the player.</summary>
        public static AccountLinkResult Failed { get; } = new(LimitedLinkResponseCode.Failed, false);

        /// <summary>Whether the guest's points have moved.</summary>
        public bool Successful => ResponseCode == LimitedLinkResponseCode.Success;
    }

    /// <summary>Reads the answer to a guest's sign-in.</summary>
    public sealed class LimitedSignInServerResponse : ServerResponse<LimitedSignInResponse, LimitedSignInResponseCode>
    {
        public LimitedSignInServerResponse() => AddResponseMapping("INVALID_LUID_FORMAT", LimitedSignInResponseCode.InvalidLuidFormat);

        public override bool Success => ResponseCode == LimitedSignInResponseCode.Success;

        protected override string ResultCodeKeyName => "responseCode";

        protected override LimitedSignInResponse ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            new(data.Text("luid") ?? throw new KeyNotFoundException("the answer names no luid"), data.Text("token") ?? throw new KeyNotFoundException("the answer has no token"));
    }

    /// <summary>Reads the answer to the move of a guest's points.</summary>
    public sealed class LimitedLinkServerResponse : ServerResponse<LimitedLinkResponse, LimitedLinkResponseCode>
    {
        public LimitedLinkServerResponse()
        {
            AddResponseMapping("ALREADY_USED", LimitedLinkResponseCode.AlreadyUsed);
            AddResponseMapping("TOO_MANY_LINKS_RECENTLY", LimitedLinkResponseCode.TooManyLinksRecently);
            AddResponseMapping("TOO_MUCH_CROSSOVER", LimitedLinkResponseCode.TooMuchCrossover);
        }

        public override bool Success => ResponseCode == LimitedLinkResponseCode.Success;

        protected override string ResultCodeKeyName => "responseCode";

        protected override LimitedLinkResponse ParseResultFrom(IReadOnlyDictionary<string, object?> data) => new(data.Text("uid"), data.Text("luid"));
    }
}
