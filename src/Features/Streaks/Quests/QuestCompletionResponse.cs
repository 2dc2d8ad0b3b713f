namespace TovraSDK;

public sealed partial class QuestDisplay
{
    /// <summary>How the back end answers a claim.</summary>
    public enum ResultCode { Claim, InvalidQuestId, AlreadyClaimed, NotEnoughPlays }

    /// <summary>What a claim has brought.</summary>
    /// <param name="RewardAmount">How much of it.</param>
    /// <param name="TotalTokens">The player's tokens now.</param>
    /// <param name="Reward">The kind of reward.</param>
    /// <param name="Maxed">Whether there can't be more tokens.</param>
    public sealed record QuestCompleteResult(int RewardAmount, int TotalTokens, IndividualQuestConfig.RewardType Reward, bool Maxed);

    /// <summary>The answer to a claim.</summary>
    public sealed class QuestCompletionResponse : ServerResponse<QuestCompleteResult, ResultCode>
    {
        /// <summary>Knows the texts of all outcomes.</summary>
        public QuestCompletionResponse()
        {
            AddResponseMapping("CLAIM", ResultCode.Claim);
            AddResponseMapping("INVALID_QUEST_ID", ResultCode.InvalidQuestId);
            AddResponseMapping("ALREADY_CLAIMED", ResultCode.AlreadyClaimed);
            AddResponseMapping("NOT_ENOUGH_PLAYS", ResultCode.NotEnoughPlays);
        }

        /// <inheritdoc/>
        public override bool Success => ResponseCode == ResultCode.Claim;

        /// <inheritdoc/>
        protected override string ResultCodeKeyName => "status";

        /// <inheritdoc/>
        protected override QuestCompleteResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            new(data.Int("rewardAmount"), data.Int("totalTokens"), IndividualQuestConfig.ParseRewardType(data), data.Flag("maxed"));
    }
}
