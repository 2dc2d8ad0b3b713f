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
public sealed class ParticleSystem : Renderer
{
    static readonly List<ParticleSystem> all = [];

    Particle[] particles = [];
    int count;
    Supply supply;
    bool paused;

    static ParticleSystem() => App.OnReset(all.Clear);

    /// <summary>What the particles look like: each begins with any of these. Parts of one texture are drawn in one call.</summary>
    public Sprite[] Sprites { get; set; } = [];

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

    /// <summary>What the particles meet: they bounce off a solid collider and fly on through a trigger.</summary>
    public Collider[] Meets { get; set; } = [];

    /// <summary>Raised with the thing that was hit, once a frame for each; see <see cref="Particle.HasHit"/>.</summary>
    public Signal<SceneObject> Collided { get; init; } = new();

    /// <summary>Raised once in a frame in which particles entered a trigger; see <see cref="Particle.HasEntered"/>.</summary>
    public Signal Arrived { get; init; } = new();

    /// <summary>
    /// Raised once after each <see cref="Play"/> or <see cref="Emit"/>, when nothing of the effect lives or is to come,
    /// also when that was stopped or switched off.
    /// </summary>
    public Signal Ended { get; init; } = new();

    // The whole effect: all systems on the object and below it.

    /// <summary>Whether the effect was played and hasn't <see cref="Ended"/>.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether the whole effect stands still.</summary>
    public bool Paused { get => paused; set => ForAll(system => system.paused = value); }

    /// <summary>Plays the effect from its start, in this frame or as soon as it is switched on; what still lives goes on.</summary>
    public void Play() => ForAll(static system => system.Begin());

    /// <summary>Lets no more particles come; what lives goes on to its end.</summary>
    public void Stop() => ForAll(static system => system.supply.End());

    /// <summary>Leads all systems through this frame; those of one effect end together.</summary>
    internal static void StepAll()
    {
        all.RemoveAll(static system => !system.IsRunning);
        var number = all.Count;
        for (var i = 0; i < number; i++)
        {
            if (App.Runs(all[i].Object)) all[i].Advance();
        }
        for (var i = 0; i < number; i++)
        {
            var system = all[i];
            if (system.IsPlaying && !system.IsBusy && App.Runs(system.Object) && IsQuiet(system.Object)) system.End();
        }
    }

    protected override void Enabled()
    {
        if (!all.Contains(this)) all.Add(this);
        if (PlaysAtOnce && (Bursts.Length > 0 || Rate > 0)) Begin();
    }

    protected override void Disabled()
    {
        supply.End();
        count = 0;
        End();
    }

    bool IsBusy => supply.Lasts || count > 0;

    void Begin()
    {
        IsPlaying = true;
        supply.Begin();
    }

    void End()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        Ended.Raise();
        // Whoever listens may have played it again.
        if (RemovesObject && !IsPlaying && App.Running) Object.Destroy();
    }

    void ForAll(Action<ParticleSystem> act)
    {
        act(this);
        foreach (var other in all)
        {
            if (other != this && other.IsRunning && other.Object.IsUnder(Object)) act(other);
        }
    }

    static bool IsQuiet(SceneObject top)
    {
        foreach (var system in all)
        {
            if (system.IsBusy && system.IsRunning && system.Object.IsUnder(top)) return false;
        }
        return true;
    }

    // The particles of this system.

    /// <summary>
    /// All living particles, the oldest first, to be read and changed in place. Take it anew after <see cref="Emit"/>,
    /// which may move them.
    /// </summary>
    public Span<Particle> Live => particles.AsSpan(0, count);

    /// <summary>Adds some particles of this system at once; does nothing while it is switched off.</summary>
    public void Emit(int number)
    {
        if (!IsRunning) return;
        IsPlaying = true;
        Add(number);
    }

    void Advance()
    {
        var delta = Paused ? 0 : TimeScale * (RealTime ? Time.RealDelta : Time.Delta);
        Move(delta);
        if (Meets.Length > 0 && delta > 0) Meet();
        if (supply.Lasts && !Paused) Add(supply.Take(delta, Bursts, Rate, Length, Loops));
    }

    void Add(int number)
    {
        number = Math.Min(number, Max - count);
        if (number <= 0) return;
        if (count + number > particles.Length) Array.Resize(ref particles, Math.Min(Max, Math.Max(count + number, particles.Length * 2 + 8)));
        for (var i = 0; i < number; i++)
        {
            // Particles that come together share the room evenly: pure chance leaves holes.
            var part = (i + Chance.Float(0, 1)) / number;
            var place = Shape.Draw(part);
            var towards = place == Vector2.Zero ? Shape.Towards((Direction ?? (0, 360)).At(part))
                : Direction is { } direction ? Shape.Towards(direction.Draw()) : Vector2.Normalize(place);
            var lifetime = Lifetime.Draw();
            particles[count++] = new()
            {
                Position = place,
                Velocity = towards * Speed.Draw(),
                Lifetime = lifetime,
                TimeLeft = lifetime,
                Size = Size.Draw(),
                Color = Colors.Length > 0 ? Colors[Chance.Int(0, Colors.Length)] : Color.White,
                Angle = Angle.Draw(),
                Spin = Spin.Draw(),
                Frame = Chance.Int(0, Math.Max(Sprites.Length, 1)),
            };
        }
    }

    // What has died leaves, and the order of the others stays.
    void Move(float delta)
    {
        if (count == 0) return;
        var (pull, slow, kept) = (Pull * delta, MathF.Exp(-Drag * delta), 0);
        foreach (ref var particle in Live)
        {
            particle.Frame += FrameRate * delta;
            if (particle.Fly(delta, pull, slow)) particles[kept++] = particle;
        }
        count = kept;
    }

    // Gravity pulls the same way in the picture, however the object is turned, and as much more strongly as the object is larger.
    Vector2 Pull => Gravity != 0 && Matrix3x2.Invert(Object.World, out var back)
        ? Vector2.TransformNormal(Physics.Gravity * (Gravity * MathF.Sqrt(MathF.Abs(Object.World.GetDeterminant()))), back)
        : Vector2.Zero;

    void Meet()
    {
        var toWorld = Object.World;
        if (!Matrix3x2.Invert(toWorld, out var back)) return;
        var entered = false;
        foreach (ref var particle in Live)
        {
            var at = Vector2.Transform(particle.Position, toWorld);
            var inside = false;
            foreach (var collider in Meets) inside |= collider is { IsRunning: true, IsTrigger: true } && collider.Outline.DistanceTo(at, out _) < 0;
            entered |= particle.HasEntered = inside && !particle.IsInside;
            particle.IsInside = inside;
        }
        foreach (var collider in Meets)
        {
            if (collider is not { IsRunning: true, IsTrigger: false }) continue;
            var (outline, touched) = (collider.Outline, false);
            foreach (ref var particle in Live) touched |= particle.HasHit = particle.BounceOff(outline, toWorld, back);
            if (touched) Collided.Raise(collider.Object);
        }
        if (entered) Arrived.Raise();
    }

    // Their looks.

    public override Rect Bounds
    {
        get
        {
            if (count == 0) return default;
            var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
            foreach (ref readonly var particle in Live)
            {
                var reach = new Vector2(SizeOf(particle) * 1.5f);   // also when it is turned about a corner
                (min, max) = (Vector2.Min(min, particle.Position - reach), Vector2.Max(max, particle.Position + reach));
            }
            return Rect.Between(min, max).Transform(Object.World);
        }
    }

    protected override void Paint(Painter painter)
    {
        if (Sprites.Length == 0) return;
        var world = painter.World;
        foreach (ref readonly var particle in Live)
        {
            var sprite = Sprites[Wrap((int)MathF.Floor(particle.Frame), Sprites.Length)];
            var size = sprite.Part.Size * (SizeOf(particle) / MathF.Max(sprite.Part.Width, sprite.Part.Height));
            var across = Shape.Towards(particle.Angle);
            painter.World = new Matrix3x2(across.X, across.Y, -across.Y, across.X, particle.Position.X, particle.Position.Y) * world;
            var tint = ColorOverLife is null ? particle.Color : particle.Color * ColorOverLife(particle.Age);
            painter.Image(sprite, new(-sprite.Pivot.X * size.X, -sprite.Pivot.Y * size.Y, size.X, size.Y), tint, Material);
        }
        painter.World = world;
    }

    static int Wrap(int number, int count) => (number % count + count) % count;

    float SizeOf(in Particle particle) => SizeOverLife is null ? particle.Size : particle.Size * SizeOverLife(particle.Age);
}
