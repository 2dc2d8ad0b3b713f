namespace TovraSDK;

/// <summary>Once pointed at the button of the B3 wallet; does nothing any more.</summary>
public sealed class B3Tutorial : Component
{
    public const int targetSortingOrder = 999;

    public required Canvas b3ButtonCanvas { get; init; }
    public required SceneObject arrowObject { get; init; }
}
