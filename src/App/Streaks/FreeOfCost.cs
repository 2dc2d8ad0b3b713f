namespace Pelmora.Streaks;

/// <summary>Shows something else where a missed day would cost 0 tokens.</summary>
sealed class FreeOfCost : Component
{
    /// <summary>The cost, with its sign.</summary>
    public required Label Number { get; init; }

    /// <summary>What is seen while there is a cost.</summary>
    public required IReadOnlyList<SceneObject> Costs { get; init; }

    /// <summary>What is seen while there is none.</summary>
    public required SceneObject Free { get; init; }

    protected override void Step()
    {
        var isFree = Number.Text == "-0";
        if (Free.Active == isFree && Costs[0].Active != isFree) return;
        Free.Active = isFree;
        Costs.SetActive(!isFree);
    }
}
