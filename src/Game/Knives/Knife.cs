namespace Velkard;

/// <summary>A knife of the game: what all its kinds have in common.</summary>
public sealed class Knife : Component
{
    /// <summary>How hard it is thrown.</summary>
    public float speed { get; set; } = 1;
}
