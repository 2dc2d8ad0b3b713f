namespace Velkard;

/// <summary>A boss: the target of every fifth stage.</summary>
/// <param name="Bossname">The name of the boss.</param>
/// <param name="BossTemplate">How to make the boss.</param>
public sealed record Bosses(string Bossname, Template<Circle> BossTemplate);
