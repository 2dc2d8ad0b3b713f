namespace TovraSDK;

public sealed partial class StreakPointClaimButton
{
    /// <summary>How the back end answers a claim.</summary>
    public enum StreakRewardStatusCode { Redeemed, TooSoon, BelowMinimumPoints }

    /// <summary>What a claim has brought.</summary>
    /// <param name="StatusCode">How the back end has answered.</param>
    /// <param name="RedeemedStreakPoints">The streak points that became points.</param>
    /// <param name="UpdatedTovraPoints">The player's points now.</param>
    public sealed record RedeemStreakPointsResult(StreakRewardStatusCode StatusCode, int RedeemedStreakPoints, int UpdatedTovraPoints);

    /// <summary>The answer to a claim.</summary>
    public sealed class RedeemStreakPointsResponse : ServerResponse<RedeemStreakPointsResult, StreakRewardStatusCode>
    {
        /// <summary>Knows the texts of all outcomes.</summary>
        public RedeemStreakPointsResponse()
        {
            AddResponseMapping("REDEEMED", StreakRewardStatusCode.Redeemed);
            AddResponseMapping("TOO_SOON", StreakRewardStatusCode.TooSoon);
            AddResponseMapping("BELOW_MINIMUM_POINTS", StreakRewardStatusCode.BelowMinimumPoints);
        }

        /// <inheritdoc/>
        public override bool Success => ResponseCode == StreakRewardStatusCode.Redeemed;

        /// <inheritdoc/>
        protected override string ResultCodeKeyName => "status";

        /// <inheritdoc/>
        protected override RedeemStreakPointsResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            new(ResponseCode, data.Int("redeemedStreakPoints"), data.Int("updatedTovraPoints"));
    }
}
