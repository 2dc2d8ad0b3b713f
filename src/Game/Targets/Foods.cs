namespace Velkard;

/// <summary>A food that a target can look like.</summary>
/// <param name="Picture">Gives the food's picture; asked only when a target takes it, so that the others needn't be in memory.</param>
/// <param name="FoodParticles">What the food bursts into.</param>
public sealed record Foods(Func<Sprite> Picture, Template FoodParticles)
{
    /// <summary>The food's picture.</summary>
    public Sprite FoodSprite => Picture();
}
