namespace Pelmora.Engine;

/// <summary>
/// Many small pictures that fly and fade: crumbs, sparks, confetti, coins. Systems on one object and below it are one effect:
/// they are played, stopped and removed together.
/// </summary>
/// <example>
/// Paper that shoots up, flutters down and leaves nothing behind; <c>Effects.Confetti.Spawn(at: place)</c> is all it takes:
/// <code>
/// public static readonly Template Confetti = new(() => new("Confetti")
/// {
///     Components =
///     [
///         new ParticleSystem
///         {
///             Sprites = Art.TurningPaper, FrameRate = 18, Colors = Art.Party, Bursts = [new(30, Times: 3, Every: 0.1f)],
///             Direction = (60, 120), Speed = (8, 18), Gravity = 0.8f, Drag = 2.2f, Lifetime = (2, 3),
///             Size = (0.2f, 0.35f), SizeOverLife = age => 1 - Ease.InCubic(age), Angle = (0, 360), Spin = (-200, 200),
///             RemovesObject = true,
///         },
///     ],
/// });
/// </code>
/// </example>
public sealed partial class ParticleSystem : Renderer
{
    /// <summary>What the particles look like: each begins with any of these. Parts of one texture are drawn in one call.</summary>
    public Sprite[] Sprites { get; set; } = [];

    /// <summary>With which of the sprites all particles begin, where that isn't left to chance.</summary>
    public int? FirstSprite { get; set; }

    /// <summary>How many sprites a second each particle goes on through.</summary>
    public float FrameRate { get; set; }

    /// <summary>The tints of the particles: each gets any of these; without any they keep the sprite's colours.</summary>
    public Color[] Colors { get; set; } = [];

    /// <summary>A colour that is multiplied into a particle's tint, from 0 at the start of its life to 1 at its end.</summary>
    public Func<float, Color>? ColorOverLife { get; set; }

    /// <summary>The longer side of a particle's picture, in units: pixels of the design on a canvas.</summary>
    public Spread Size { get; set; } = 1;

    /// <summary>A factor of a particle's size, from 0 at the start of its life to 1 at its end.</summary>
    public Func<float, float>? SizeOverLife { get; set; }

    /// <summary>How the particles are turned at first, in degrees.</summary>
    public Spread Angle { get; set; }

    /// <summary>How fast the particles turn, in degrees a second.</summary>
    public Spread Spin { get; set; }

    /// <summary>Particles that come at set moments.</summary>
    public Burst[] Bursts { get; set; } = [];

    /// <summary>How many particles come each second besides the bursts.</summary>
    public float Rate { get; set; }

    /// <summary>For how many seconds particles come at the <see cref="Rate"/>; when the system loops, how long a round is.</summary>
    public float Length
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            field = value;
        }
    } = 1;

    /// <summary>Whether the system starts over until it is stopped.</summary>
    public bool Loops { get; set; }

    /// <summary>How many particles can live at once; what is too much doesn't come.</summary>
    public int Max { get; set => field = Math.Max(value, 0); } = 1000;

    /// <summary>How long the particles live, in seconds.</summary>
    public Spread Lifetime { get; set; } = 1;

    /// <summary>Where the particles begin.</summary>
    public Shape Shape { get; set; }

    /// <summary>Where the particles fly to, in degrees: 90 is up. Outwards by default.</summary>
    public Spread? Direction { get; set; }

    /// <summary>How fast the particles fly off, in units a second.</summary>
    public Spread Speed { get; set; }

    /// <summary>How much of the world's gravity pulls the particles; on a canvas, where units are small, it takes hundreds.</summary>
    public float Gravity { get; set; }

    /// <summary>How strongly the air slows the particles down: at 1 they lose about two thirds of their speed in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Whether the particles stay behind in the world, or on the canvas, when their object moves.</summary>
    public bool InWorld { get; set; }

    /// <summary>Whether the system follows real time instead of game time, and so goes on while the game is paused.</summary>
    public bool RealTime { get; set; }

    /// <summary>How fast time passes for the system.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>
    /// Whether the system plays by itself as soon as it is switched on; one without bursts and rate waits for <see cref="Emit"/>.
    /// </summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Whether the object is removed when the effect has ended.</summary>
    public bool RemovesObject { get; set; }

    /// <summary>
    /// Raised once after each <see cref="Play"/> or <see cref="Emit"/>, when nothing of the effect lives or is to come,
    /// also when that was stopped, cleared or switched off.
    /// </summary>
    public Signal Ended { get; init; } = new();
}
