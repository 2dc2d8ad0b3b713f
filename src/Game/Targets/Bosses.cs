namespace Velkard;

/// <summary>A boss: the target of every fifth stage.</summary>
/// <param name="Bossname">Its name.</param>
/// <param name="BossTemplate">Its target.</param>
public sealed record Bosses(string Bossname, Template<Circle> BossTemplate);
