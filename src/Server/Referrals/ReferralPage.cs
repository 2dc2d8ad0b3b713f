namespace Pelmora.Server;

/// <summary>The page on which a player finds their link for friends. It asks the game to share it.</summary>
static class ReferralPage
{
    public static Page Of(Call call)
    {
        if (call.Caller.Device is not null)
        {
            return GamePage.Of("Invite friends", Html.Of($"""
                {GamePage.Sign("gift-open")}
                <h1>Friends bring points</h1>
                <p>Sign in first, so that the game knows who has invited them.</p>
                """), isSingle: true);
        }
        var link = Referral.Link(call, call.Text("appId"));
        return GamePage.Of("Invite friends", Html.Of($"""
            {GamePage.Sign("gift-open")}
            <h1>{Content.ReferralPoints} points for you, <span class="accent">{Content.ReferralPoints} for your friend</span></h1>
            <p>An invitation works for players on this computer.</p>
            {GamePage.Button("Share my link", new() { ["action"] = "shareReferralUrl", ["referralUrl"] = link }, isHeard: false)}
            <p class="quiet">Or tell your friend to type this promo code:</p>
            <p class="code">{call.Get<Referral>().Token}</p>
            <ol>
            <li>Share your link with a friend.</li>
            <li>Your friend opens it here and plays.</li>
            <li>The points are there, for both of you.</li>
            </ol>
            """), isSingle: true);
    }
}
