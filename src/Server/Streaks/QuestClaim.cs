namespace Pelmora.Server;

/// <summary>The caller takes the reward of a quest: once a day.</summary>
static class QuestClaim
{
    public static Fields Answer(Call call)
    {
        var (player, id) = (call.Player, call.Text("questId"));
        if (Array.Find(Content.Quests, quest => quest.Id == id) is not { } quest) return Refusal("INVALID_QUEST_ID");
        if (player.ClaimedQuests.Contains(id)) return Refusal("ALREADY_CLAIMED");
        if (player.Levels < quest.Levels) return Refusal("NOT_ENOUGH_PLAYS");

        player.ClaimedQuests.Add(id);
        return new()
        {
            ["status"] = "CLAIM",
            ["rewardType"] = quest.Reward,
            ["rewardAmount"] = Give(call, quest),
            ["totalTokens"] = player.StreakTokens,
            ["maxed"] = player.HasAllTokens,
        };
    }

    /// <summary>Gives the reward, and tells how much of it there was room for. A streak that is kept needs nothing more: the first level has done it.</summary>
    static int Give(Call call, Quest quest)
    {
        var player = call.Player;
        switch (quest.Reward)
        {
            case "PLAYER_POINTS": call.Book("Quests", quest.Amount); break;
            case "STREAK_POINTS": player.StreakPoints += quest.Amount; break;
            case "STREAK_TOKENS": return player.AddTokens(quest.Amount);
        }
        return quest.Amount;
    }

    static Fields Refusal(string status) => new() { ["status"] = status };
}
