using TovraSDK.Constants;

namespace Pelmora.Ads;

/// <summary>
/// The milestones of a player that the attribution service hears of. Their tokens are in "TovraSDK_apps.json". A new one takes its tracker here and
/// a token for each game there.
/// </summary>
static class DownFunnel
{
    public static SceneObject Build()
    {
        var signIn = new SignInTracker { description = "first sign-in", eventTokens = Tokens("SignIn") };
        var tenLevels = Levels(10);
        DownFunnelEvent[] trackers =
        [
            signIn,
            Levels(1),
            tenLevels,
            Levels(50),
            new CashoutTracker { description = "first cash-out", eventTokens = Tokens("CashOut") },
            new CompositeEventTracker { description = "sign-in and 10 levels", eventTokens = Tokens("SignInAnd10Levels"), tracked = [signIn, tenLevels] },
        ];
        return new("Down Funnel")
        {
            Components = [new DownFunnelEventHandler()],
            Children = [.. trackers.Select(tracker => new SceneObject(tracker.description) { Components = [tracker] })],
        };
    }

    static LevelCompletedTracker Levels(int count) =>
        new() { description = $"levels: {count}", eventTokens = Tokens($"{count}Levels"), triggerThreshold = count };

    static NameEventTokenPair[] Tokens(string milestone) =>
        [.. GameUnique.EVENT_TOKENS.PerGame(milestone).Select(game => new NameEventTokenPair(game.Key, game.Value))];
}
