namespace Pelmora.Game;

/// <summary>What is seen of a bar: as long as its level. When that falls, a full bar has paid out: it runs dry into its badge, which flashes.</summary>
sealed class FollowsLevel : Component
{
    const float Drained = 0.35f;

    float shown;
    bool drains;

    /// <summary>Where the game writes the level.</summary>
    public required Image Level { get; init; }

    /// <summary>What the bar runs into.</summary>
    public required SceneObject Badge { get; init; }

    protected override void Step()
    {
        if (shown == Level.Fill) return;
        var falls = Level.Fill < shown;
        if (falls && !drains) Flash();
        drains = falls;
        shown = falls ? MathF.Max(Level.Fill, shown - Time.RealDelta / Drained) : Level.Fill;
        Object.Area!.AnchorMax = new(shown, 1);
    }

    void Flash()
    {
        Badge.PunchScale(new(0.35f), 0.5f, vibrato: 3).InRealTime().Play();
        ring.Spawn(Badge);
    }

    static readonly Template ring = new(() => new("Flash")
    {
        Area = Area.Center(1, 1),
        Components =
        [
            Effects.Ring(330, 0.4f),
            new ParticleSystem
            {
                Sprites = [Bits.Spark], Colors = [Looks.Accent, Color.White], Bursts = [12], RealTime = true, Speed = (250, 620), Drag = 3, Lifetime = (0.4f, 0.7f),
                Size = (26, 60), SizeOverLife = age => 1 - age, Spin = (-200, 200),
            },
        ],
    });
}
