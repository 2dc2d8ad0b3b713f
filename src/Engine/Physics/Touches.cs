namespace Pelmora.Engine;

/// <summary>Who touches whom, so that a contact is told once, when it begins.</summary>
static class Touches
{
    // Well above the room at which a contact begins, so that one doesn't end and begin by rounding.
    const float Apart = 0.02f;

    static readonly List<(Collider A, Collider B)> all = [];

    public static void Add(Collider a, Collider b) => all.Add((a, b));

    public static bool Has(Collider a, Collider b)
    {
        foreach (var pair in all)
            if (pair == (a, b) || pair == (b, a)) return true;
        return false;
    }

    /// <summary>Forgets the pairs that came apart, were switched off or are gone.</summary>
    public static void EndOld() => all.RemoveAll(static pair =>
        !pair.A.IsRunning || !pair.B.IsRunning || Gap.Between(pair.A.Outline, pair.B.Outline).Width > Apart);

    public static void Clear() => all.Clear();
}
