namespace TovraSDK;

/// <summary>A battle as the back end has set it up.</summary>
public sealed record BattleConfig
{
    public string? BattleId { get; init; }

    public string? OpponentName { get; init; }

    /// <summary>The level that both play.</summary>
    public int Level { get; init; }

    /// <summary>What makes the level the same for both.</summary>
    public int Seed { get; init; }

    /// <summary>Reads the reply of "startBattle".</summary>
    public static BattleConfig From(CallResult? result)
    {
        var data = result.Reply(nameof(BattleConfig));
        data.LogIfMissingKeys(nameof(BattleConfig), "battleId", "opponentName", "level", "seed");
        return new() { BattleId = data.Text("battleId"), OpponentName = data.Text("opponentName"), Level = data.Int("level"), Seed = data.Int("seed") };
    }

    /// <summary>The values, for the log.</summary>
    public override string ToString() => $"BattleId: {BattleId}, OpponentName: {OpponentName}, Level: {Level}, Seed: {Seed}";
}
