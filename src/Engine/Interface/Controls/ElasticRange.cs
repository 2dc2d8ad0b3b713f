namespace Pelmora.Engine;

/// <summary>The places between which something can be moved. Pulled beyond them it gives way less and less, by no more than a room.</summary>
internal readonly record struct ElasticRange(float Low, float High, float Room)
{
    // How much of a short pull the thing follows.
    const float Slack = 0.55f;

    public float Nearest(float place) => Math.Clamp(place, Low, High);

    /// <summary>The end that is this near, or else the place itself.</summary>
    public float Snap(float place, float near) => MathF.Abs(place - Low) < near ? Low : MathF.Abs(place - High) < near ? High : place;

    /// <summary>Where something comes to that is pulled on by some way.</summary>
    public float Pull(float place, float way)
    {
        // To where it would be without resistance, on from there, and back under resistance.
        var free = Nearest(place) + Loosen(place - Nearest(place)) + way;
        return Nearest(free) + Resist(free - Nearest(free));
    }

    float Resist(float way) => way * Room * Slack / (Room + Slack * MathF.Abs(way));

    float Loosen(float way) => way * Room / (Slack * MathF.Max(Room - MathF.Abs(way), 1));
}
