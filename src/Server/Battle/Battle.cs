using System.Security.Cryptography;

namespace Pelmora.Server;

/// <summary>
/// A battle for the higher score. Nobody else plays on this machine, so the opponent is invented, and scores about as well as the
/// player did in the last battle. It earns no points.
/// </summary>
static class Battle
{
    const int Levels = 20, FirstScore = 40;

    static readonly string[] opponents = ["Basil", "Clove", "Dill", "Juniper", "Olive", "Pepper", "Rosemary", "Saffron", "Sage", "Thyme"];

    /// <summary>Begins a battle; one that wasn't ended is forgotten.</summary>
    public static Fields Start(Call call)
    {
        var battle = call.Get<LastBattle>();
        (battle.Id, battle.Opponent, battle.Score) = (Guid.NewGuid().ToString(), opponents[RandomNumberGenerator.GetInt32(opponents.Length)], null);
        return new()
        {
            ["battleId"] = battle.Id,
            ["opponentName"] = battle.Opponent,
            ["level"] = 1 + RandomNumberGenerator.GetInt32(Levels),
            ["seed"] = RandomNumberGenerator.GetInt32(int.MaxValue),
        };
    }

    /// <summary>Ends the battle with the player's first score; asked again it tells the same.</summary>
    public static Fields End(Call call)
    {
        var battle = call.Get<LastBattle>();
        if (battle.Id == "" || call.Text("battleId") != battle.Id) throw new CallFailed(FunctionError.NotFound, "There is no such battle.");
        if (battle.Score is null)
        {
            var usual = battle.UsualScore ?? FirstScore;
            battle.OpponentScore = RandomNumberGenerator.GetInt32(usual / 2, usual * 3 / 2 + 1);
            battle.Score = battle.UsualScore = (int)Math.Clamp(call.Number("score"), 0, int.MaxValue / 4);
        }
        return new(LevelComplete.Reply(call, points: 0, streakPoints: 0))
        {
            ["battleId"] = battle.Id,
            ["opponentName"] = battle.Opponent,
            ["opponentScore"] = battle.OpponentScore,
            ["didWin"] = battle.Score > battle.OpponentScore,
        };
    }
}

/// <summary>The last battle of an account.</summary>
sealed class LastBattle() : AccountRecord<LastBattle>("battle")
{
    public string Id { get; set; } = "";

    public string Opponent { get; set; } = "";

    public int OpponentScore { get; set; }

    /// <summary>The player's score; none while the battle goes on.</summary>
    public int? Score { get; set; }

    /// <summary>The player's score in the battle that was ended last.</summary>
    public int? UsualScore { get; set; }

    /// <summary>A battle ends where it has begun.</summary>
    public override void TakeFrom(LastBattle guest) { }
}
