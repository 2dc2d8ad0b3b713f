using System.Runtime.InteropServices;

namespace Pelmora.Engine;

/// <summary>Moves every <see cref="Body"/> that isn't frozen and tells the contacts, in the order in which they happen.</summary>
public static class Physics
{
    const float LongestPart = 1f / 60;

    static readonly List<Body> bodies = [];
    static readonly List<Collider> colliders = [];
    static readonly Vector2 earth = new(0, -9.81f);
    static string[] order = [];
    static int taking;

    static Physics() => App.OnReset(() =>
    {
        bodies.Clear();
        colliders.Clear();
        Touches.Clear();
        (order, Gravity) = ([], earth);
    });

    /// <summary>What pulls all bodies, in units a second squared.</summary>
    public static Vector2 Gravity { get; set; } = earth;

    /// <summary>Which things a body meets first when it meets several in the same moment, by their tags; all others follow.</summary>
    public static void Order(params string[] tags) => order = tags;

    /// <summary>The colliders that take part in this step; who joins meanwhile takes part from the next one on.</summary>
    internal static ReadOnlySpan<Collider> Colliders => CollectionsMarshal.AsSpan(colliders)[..taking];

    internal static void Join(Body body) => Join(bodies, body);

    internal static void Join(Collider collider) => Join(colliders, collider);

    /// <summary>The place of a thing among those that a body meets in the same moment.</summary>
    internal static int Rank(SceneObject thing)
    {
        int place = Array.IndexOf(order, thing.Tag);
        return place < 0 ? order.Length : place;
    }

    /// <summary>Runs the frame's game time, in equal parts.</summary>
    internal static void Step()
    {
        bodies.RemoveAll(static body => !body.IsRunning);
        colliders.RemoveAll(static collider => !collider.IsRunning);
        if (Time.Delta <= 0) return;

        taking = colliders.Count;
        Look();
        Fly(0);
        foreach (var collider in Colliders) collider.Before = null;

        int parts = (int)MathF.Ceiling(Time.Delta / LongestPart - 0.01f);
        for (int part = 0; part < parts; part++) Fly(Time.Delta / parts);
        foreach (var collider in Colliders) collider.Before = collider.Outline;
    }

    /// <summary>Finds all colliders where they are now, or only those of one body.</summary>
    internal static void Look(Body? only = null)
    {
        foreach (var collider in Colliders)
            if (collider.IsRunning && (only is null || collider.Body == only)) collider.Look();
    }

    static void Fly(float time)
    {
        int count = bodies.Count;
        for (int i = 0; i < count; i++) Flight.Run(bodies[i], time);
        Touches.EndOld();
    }

    static void Join<T>(List<T> all, T one) where T : Component
    {
        if (!all.Contains(one)) all.Add(one);
    }
}
