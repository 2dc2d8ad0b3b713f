namespace Pelmora.Streaks;

/// <summary>Says in words that a missed day costs nothing, where the number would be 0.</summary>
sealed class FreeOfCost : Component
{
    /// <summary>Shows the number, with its sign.</summary>
    public required Label Number { get; init; }

    /// <summary>The number with all that belongs to it.</summary>
    public required SceneObject Cost { get; init; }

    protected override void Step()
    {
        var isFree = Number.Text == "-0";
        if (Cost.Active != isFree) return;
        Cost.Active = !isFree;
        Get<Label>()!.Text = isFree ? "Missed days cost nothing yet" : "A missed day costs";
    }
}
