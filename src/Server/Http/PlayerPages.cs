using Microsoft.AspNetCore.Http;

namespace Pelmora.Server;

/// <summary>
/// The pages that the game shows within itself. They know the player by the token that comes with the request, and by nothing else; without one, as in a
/// browser, they tell where to find them.
/// </summary>
sealed class PlayerPages(Database database, Accounts accounts, Tokens tokens, Func<Uri> home, TimeProvider clock)
{
    static readonly Page inTheGame = Page.Of("This page is in the game", Html.Of($"""
        <p>Your messages and points are only shown within the game, because only there we know that it's you.</p>
        """));

    /// <summary>The page at a path, or none.</summary>
    public Page? At(string path, IQueryCollection query, string? idToken)
    {
        return path.Split('/', StringSplitOptions.RemoveEmptyEntries) switch
        {
            ["notification-center"] => Show(MessagePages.All),
            ["notification-center", "push", var id] => Show(call => MessagePages.Pushed(call, id)),
            ["notification-center", "popup", var id] => Show(call => MessagePages.Popup(call, id)),
            ["referral"] => Show(ReferralPage.Of),
            ["points-history"] => Show(HistoryPage.Of),
            _ => null,
        };

        Page Show(Func<Call, Page> page) => database.Run(sql =>
        {
            if (accounts.Find(sql, idToken) is not { } caller) return inTheGame;
            var call = new Call(sql, caller, query.ToDictionary(pair => pair.Key, object? (pair) => pair.Value.ToString()), clock.GetUtcNow(), tokens, home());
            var shown = page(call);
            call.Keep();
            return shown;
        });
    }
}
