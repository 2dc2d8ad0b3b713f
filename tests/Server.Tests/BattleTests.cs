public sealed class BattleTests : Home
{
    [Fact]
    public async Task A_battle_ends_once_with_the_first_score_and_earns_nothing()
    {
        await SignInGuestAsync();
        Assert.Equal(FunctionError.NotFound, (await TryCallAsync("endBattle", new() { ["score"] = 1, ["battleId"] = "" })).Error?.Status);
        var battle = await CallAsync("startBattle");
        var lost = await EndAsync(0);
        Assert.Equal((battle["opponentName"], false, 0L, 0L), (lost["opponentName"], lost["didWin"], lost["pointsAwarded"], lost["tovraPoints"]));
        var again = await EndAsync(1000);
        Assert.Equal((lost["opponentScore"], false), (again["opponentScore"], again["didWin"]));

        var old = battle;
        battle = await CallAsync("startBattle");
        Assert.Equal(true, (await EndAsync(1000))["didWin"]);
        battle = old;
        Assert.Equal(FunctionError.NotFound, (await TryCallAsync("endBattle", new() { ["score"] = 1, ["battleId"] = battle["battleId"] })).Error?.Status);

        Task<Dictionary<string, object?>> EndAsync(int score) => CallAsync("endBattle", new() { ["score"] = score, ["battleId"] = battle["battleId"] });
    }
}
