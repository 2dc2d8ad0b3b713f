namespace Pelmora.Server;

/// <summary>The one game on the dashboard's card; none while nothing can be earned, since all our games share the party power.</summary>
static class Polaroid
{
    public static Fields Answer(Call call)
    {
        var game = PromotedGame.Tavilo;
        return call.Player.IsDone ? [] : new()
        {
            ["videourl"] = call.AddressOf(game.Clip.Path),
            ["toptext"] = game.Name,
            ["bottomlefttext"] = "Soon",
            ["bottomrighttext"] = "See more",
            ["landingurl"] = call.AddressOf(game.Path),
            ["bundleid"] = game.BundleId,
        };
    }
}
