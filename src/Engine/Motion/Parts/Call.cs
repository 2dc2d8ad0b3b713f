namespace Pelmora.Engine;

/// <summary>A callback at a moment of a timeline.</summary>
sealed class Call(Action action) : Part
{
    public override bool Begin(Timeline timeline) => timeline.Run(action);
}
