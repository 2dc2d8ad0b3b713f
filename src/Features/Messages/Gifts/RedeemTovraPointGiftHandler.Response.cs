namespace TovraSDK;

// What the back end says to a gift.
public sealed partial class RedeemTovraPointGiftHandler
{
    /// <summary>What became of a gift.</summary>
    public enum ServerResponseCode { Redeemed, Expired, AlreadyRedeemed }

    /// <summary>What was in a gift.</summary>
    /// <param name="PointsRedeemed">The points.</param>
    /// <param name="Duration">For how many seconds their coins shall fly, if the back end cares.</param>
    public readonly record struct RedeemGiftResult(int PointsRedeemed, float? Duration);

    /// <summary>Reads the answer.</summary>
    public sealed class RedeemGiftResponse : ServerResponse<RedeemGiftResult, ServerResponseCode>
    {
        /// <inheritdoc/>
        public override bool Success => ResponseCode is ServerResponseCode.Redeemed;

        /// <inheritdoc/>
        protected override string ResultCodeKeyName => "action";

        /// <inheritdoc/>
        protected override RedeemGiftResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            new(Convert.ToInt32(data.GetValueOrDefault("tovraPoints") ?? 0), data.GetValueOrDefault("duration") is { } seconds ? Convert.ToSingle(seconds) : null);
    }

    /// <summary>The answer to the gift for tests, which nobody is asked for.</summary>
    public sealed class SuccessResponse : IServerResponse<RedeemGiftResult, ServerResponseCode>
    {
        /// <inheritdoc/>
        public bool Success => true;

        /// <inheritdoc/>
        public ServerResponseCode ResponseCode => ServerResponseCode.Redeemed;

        /// <inheritdoc/>
        public RedeemGiftResult Result => new(1000, null);
    }
}
