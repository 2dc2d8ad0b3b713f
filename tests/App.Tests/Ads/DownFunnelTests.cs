using Pelmora.Ads;
using TovraSDK.Constants;

namespace Pelmora.Tests;

public class DownFunnelTests
{
    [Fact]
    public void Each_milestone_has_a_token_of_its_own_in_every_game()
    {
        using var app = new Headless();
        var trackers = DownFunnel.Build().GetAllInChildren<DownFunnelEvent>(inactiveToo: true);
        Assert.Equal(6, trackers.Count);
        Assert.All(trackers, tracker => Assert.Equal(GameUnique.GAME_NAME.ValidNames.Order(), tracker.eventTokens.Select(pair => pair.gameName).Order()));
        string[] tokens = [.. trackers.SelectMany(tracker => tracker.eventTokens).Select(pair => pair.eventToken)];
        Assert.DoesNotContain("", tokens);
        Assert.Equal(tokens.Distinct(), tokens);
    }
}
