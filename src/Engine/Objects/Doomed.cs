namespace Pelmora.Engine;

/// <summary>What is marked for destruction, and when its time comes.</summary>
internal static class Doomed
{
    static readonly List<(IMortal Thing, double At)> Waiting = [];

    static Doomed() => App.OnReset(Waiting.Clear);

    public static void Add(IMortal thing, float after) => Waiting.Add((thing, after <= 0 ? 0 : Time.Now + after));

    /// <summary>Ends all whose time has come; what they mark meanwhile for now ends with them.</summary>
    public static void EndDue()
    {
        for (var i = 0; i < Waiting.Count; i++)
        {
            var (thing, at) = Waiting[i];
            if (at > Time.Now) continue;
            Waiting.RemoveAt(i--);
            End(thing);
        }
    }

    static void End(IMortal thing)
    {
        if (thing.IsDestroyed) return;
        if (thing is SceneObject whole) whole.DestroyNow();
        else ((Component)thing).DestroyNow();
    }
}
