namespace Pelmora.Server;

/// <summary>Our other games, as banners and as clips.</summary>
static class CrossPromotion
{
    public static Fields Answer(Call call)
    {
        return new()
        {
            ["banners"] = new Fields
            {
                ["top"] = Entry(PromotedGame.Tavilo, PromotedGame.Tavilo.Picture),
                ["small"] = new[] { PromotedGame.Munpoli, PromotedGame.Plovika }.Select(game => Entry(game, game.Picture)),
            },
            ["videos"] = PromotedGame.All.Select(game => Entry(game, game.Clip)),
        };

        Fields Entry(PromotedGame game, Media file) => new()
        {
            ["url"] = call.AddressOf(file.Path),
            ["bundleid"] = game.BundleId,
            ["landingurl"] = call.AddressOf(game.Path),
        };
    }
}
