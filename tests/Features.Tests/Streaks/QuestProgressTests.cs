using static TovraSDK.IndividualQuestConfig;
using static TovraSDK.QuestProgressAnimation;

namespace Features.Tests;

public class QuestProgressTests
{
    // Each quest as its name, its progress and what it takes.
    [Theory]
    [InlineData("A 4 5, B 2 3", "A 2 5, B 1 3", false, "A", 2)]
    [InlineData("B 2 3, C 9 10", "B 1 3, C 0 10", false, "C", 0)]
    [InlineData("A 1 5", "A 4 5", true, "A", 0)]
    [InlineData("A 3 5, N 2 9", "A 3 5", false, "N", 0)]
    [InlineData("A 3 5", "A 3 5", false, null, 0)]
    [InlineData("A 5 5 claimed", "A 4 5", false, null, 0)]
    public void The_quest_that_is_shown_is_the_nearest_to_its_end(string now, string before, bool reset, string? shown, int from)
    {
        Assert.Equal(shown is not null, QuestData.FindProgressedQuest(reset, Read(now), Read(before), out var found));
        Assert.Equal((shown, from, shown is not null), (found.NewState?.QuestId, found.PreviousProgress, found.IsValid));

        static IndividualQuestConfig[] Read(string quests) => [.. quests.Split(", ").Select(quest => quest.Split(' ')).Select(words =>
            Create(words[0], int.Parse(words[1]), int.Parse(words[2]), "", claimed: words.Length > 3, RewardType.StreakTokens, 1, QuestType.PlayAnyGame))];
    }
}
