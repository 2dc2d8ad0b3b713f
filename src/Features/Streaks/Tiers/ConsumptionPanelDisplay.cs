/*
 * Writes a token count as a cost, 3 as "-3", before it awaits the picture of the token, so the
 * number stands even when the picture fails to load.
 */
namespace TovraSDK;

/// <summary>How many tokens a missed day costs.</summary>
public sealed class ConsumptionPanelDisplay : Component
{
    const string kDAILY_CONSUMPTION_TEXT_FORMAT = "-{0}";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ConsumptionPanelDisplay>();

    public required Label consumptionText { get; init; }
    public required RewardLoader rewardLoader { get; init; }
    public required StreakTheme theme { get; init; }

    /// <summary>Shows a number of tokens; never fails.</summary>
    public async Task SetupAsync(int dailyConsumptionRate)
    {
        consumptionText.Text = string.Format(kDAILY_CONSUMPTION_TEXT_FORMAT, dailyConsumptionRate);
        try
        {
            // The amount is 0 because consumptionText already shows the number.
            await rewardLoader.SetupAsync(theme.DailyConsumptionItemRef, QuestRewardDisplay.DisplayContext.Unclaimed, IndividualQuestConfig.RewardType.StreakTokens, 0);
        }
        catch (OperationCanceledException) { } // The window is gone.
        catch (Exception e)
        {
            // Not rethrown: CurrentTierDisplay discards the task for lost tokens, and its
            // UpdateProgress would otherwise skip the badge.
            log.Log(e, nameof(ConsumptionPanelDisplay));
        }
    }
}
