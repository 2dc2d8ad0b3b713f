namespace TovraSDK;

/// <summary>How a battle has ended.</summary>
public sealed record BattleResult
{
    public string? OpponentName { get; init; }

    public int OpponentScore { get; init; }

    public string? BattleId { get; init; }

    /// <summary>Whether the player has won.</summary>
    public bool DidWin { get; init; }

    /// <summary>What the game has counted for the player.</summary>
    public required PlayerParameters PlayerResult { get; init; }

    /// <summary>What the battle earned, as any level does.</summary>
    public required LevelCompletedResult LevelResult { get; init; }

    /// <summary>Reads the reply of "endBattle".</summary>
    public static BattleResult From(Auth.UserSnapshot requestingUser, CallResult? result, PlayerParameters playerResult)
    {
        var data = result.Reply(nameof(BattleResult));
        return new()
        {
            OpponentName = data.Text("opponentName"),
            OpponentScore = data.Int("opponentScore"),
            BattleId = data.Text("battleId"),
            DidWin = data.Flag("didWin"),
            PlayerResult = playerResult,
            LevelResult = LevelCompletedResult.From(requestingUser, result!),
        };
    }

    /// <summary>The values, for the log.</summary>
    public override string ToString() => $"OpponentName: {OpponentName}, OpponentScore: {OpponentScore}, BattleId: {BattleId}, " +
        $"DidWin: {DidWin}, PlayerResult: {PlayerResult}, LevelResult: {LevelResult}";

    /// <summary>A player's score, and what it is made of.</summary>
    public sealed record PlayerParameters
    {
        public int BaseScore { get; init; }
        public int TotalScore { get; init; }
        public int LevelCompletionBonus { get; init; }
        public bool CompletedLevel { get; init; }
        public int TimeBonusScore { get; init; }
        public bool ShowTimeBonus { get; init; }
        public int MoveBonusScore { get; init; }
        public bool ShowMoveBonus { get; init; }
    }
}
