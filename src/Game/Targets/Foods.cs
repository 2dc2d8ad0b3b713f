namespace Velkard;

/// <summary>A food that a target can look like.</summary>
/// <param name="Picture">Gives its picture; asked when the food is drawn, so that others needn't be in memory.</param>
/// <param name="FoodParticles">What it bursts into.</param>
public sealed record Foods(Func<Sprite> Picture, Template FoodParticles)
{
    /// <summary>Its picture.</summary>
    public Sprite FoodSprite => Picture();
}
