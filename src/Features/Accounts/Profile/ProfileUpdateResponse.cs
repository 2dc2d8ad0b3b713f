namespace TovraSDK;

public sealed partial class UserProfileHandler
{
    /// <summary>What became of a changed profile.</summary>
    public enum ResponseCode { InvalidUsername, InvalidDisplayName, UsernameTaken, Success }

    /// <summary>The answer to a changed profile: the profile, or why it isn't taken.</summary>
    public sealed class ProfileUpdateResponse : ServerResponse<UserProfile, ResponseCode>
    {
        public ProfileUpdateResponse()
        {
            AddResponseMapping("INVALID_USERNAME", UserProfileHandler.ResponseCode.InvalidUsername);
            AddResponseMapping("INVALID_DISPLAY_NAME", UserProfileHandler.ResponseCode.InvalidDisplayName);
            AddResponseMapping("USERNAME_TAKEN", UserProfileHandler.ResponseCode.UsernameTaken);
        }

        /// <inheritdoc/>
        public override bool Success => ResponseCode == UserProfileHandler.ResponseCode.Success;

        /// <inheritdoc/>
        protected override string ResultCodeKeyName => "error_code";

        /// <inheritdoc/>
        protected override ResponseCode ParseResponseCode(IReadOnlyDictionary<string, object?> data, string resultCodeKey) =>
            data.ContainsKey(resultCodeKey) ? base.ParseResponseCode(data, resultCodeKey)
            : data.ContainsKey("profile") ? UserProfileHandler.ResponseCode.Success
            : throw new InvalidOperationException("result does not contain 'profile' key as expected");

        /// <inheritdoc/>
        protected override UserProfile ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            UserProfile.From(data) ?? throw new InvalidOperationException("failed to parse profile");
    }
}
