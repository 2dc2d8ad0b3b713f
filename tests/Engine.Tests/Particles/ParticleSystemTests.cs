/*
 * Checks particle systems from emission to their end: when particles come, how they fly, what ends
 * an effect and what is drawn. Nearly every test starts its own Headless application, shows a
 * system on an object of the active scene and takes one step, which brings the first particles out
 * without ageing them. It then runs a measured time and reads Live, Bounds, the Ended callback or
 * the pixels of a picture. Particle positions count in the space of their object, while Bounds is
 * compared in the world.
 */
using SkiaSharp;

namespace Engine.Tests;

public class ParticleSystemTests
{
    static readonly Sprite Dot = new(Pixels.Stripes(4, 4, Color.White));

    /// <summary>
    /// The lifetime outlasts the runs of the emission table, so no particle dies and the number
    /// alive equals the number emitted.
    /// </summary>
    static ParticleSystem Long(params Burst[] bursts) => new() { Bursts = bursts, Lifetime = 100 };

    static SceneObject Show(params Component[] components) => Scenes.Active.Add(new SceneObject("Effect") { Components = components });

    /// <summary>
    /// Each row holds a name, a system and the total alive at given seconds after the first step.
    /// In "in rounds" 1.6 s cover four starts of 4 particles and three late bursts of 1, at 0.3,
    /// 0.8 and 1.3 s: 19. In "slowly in short rounds" a round is worth only 0.05 of a particle, so
    /// the fraction has to carry over from round to round or none would ever come. The times lie
    /// beside the moments of emission, not on them, so that rounding can't tip a count.
    /// </summary>
    public static TheoryData<string, ParticleSystem, (double At, int Count)[]> Emissions => new()
    {
        { "at the start", Long(5), [(0, 5), (1, 5)] },
        { "repeated", Long(2, new(3, At: 0.5f, Times: 3, Every: 0.25f)), [(0.4, 2), (0.6, 5), (0.8, 8), (1.1, 11), (3, 11)] },
        { "at a rate", new() { Rate = 10, Length = 2, Lifetime = 100 }, [(0.52, 5), (1.02, 10), (5, 20)] },
        { "in rounds", new() { Bursts = [4, new(1, At: 0.3f)], Length = 0.5f, Loops = true, Lifetime = 100 }, [(0.2, 4), (0.4, 5), (0.6, 9), (1.6, 19)] },
        { "slowly in short rounds", new() { Rate = 0.5f, Length = 0.1f, Loops = true, Lifetime = 100 }, [(0.9, 0), (1.1, 1), (3.1, 2)] },
        { "no more than fit", new() { Bursts = [7], Rate = 10, Max = 9, Lifetime = 100 }, [(0, 7), (2, 9)] },
        { "in slow motion", new() { Bursts = [1, new(1, At: 0.5f)], TimeScale = 0.5f, Lifetime = 100 }, [(0.9, 1), (1.1, 2)] },
    };

    [Theory]
    [MemberData(nameof(Emissions))]
    public void They_come_when_they_should(string name, ParticleSystem system, (double At, int Count)[] counts)
    {
        using var app = new Headless();
        Show(system);
        app.Step();
        double now = 0;
        foreach (var (at, count) in counts)
        {
            // The table gives times from the start, Run takes a duration, so only the difference
            // to the previous entry is run.
            app.Run(at - now);
            now = at;
            Assert.True(count == system.Live.Length, $"{name}, after {at} s: {system.Live.Length}");
        }
    }

    [Fact]
    public void They_fly_alike_at_any_frame_rate()
    {
        // A tenth of a second is coarse enough to show an error of integration: adding up speed
        // frame by frame would miss the height by about 0.49, far beyond the tolerance of 0.01.
        foreach (var frame in new[] { 0.1, 1.0 / 60 })
        {
            using var app = new Headless();
            var system = new ParticleSystem { Bursts = [1], Direction = 90, Speed = 10, Gravity = 1, Lifetime = 9, Spin = 90, Angle = 10 };
            Show(system);
            app.Frame(frame);
            // The frame before the loop only emits. The bound of 0.999 instead of 1 keeps the
            // rounding of the summed time from adding a frame, so the flight lasts one second at
            // either rate.
            for (var time = 0.0; time < 0.999; time += frame) app.Frame(frame);
            // Thrown up at 10 and pulled down for a second: 10 - 4.905 = 5.095.
            Assert.Equal(10 - 9.81f / 2, system.Live[0].Position.Y, 0.01f);
            Assert.Equal(0, system.Live[0].Position.X, 0.001f);
            Assert.Equal(100, system.Live[0].Angle, 0.01f);
            Assert.Equal(8, system.Live[0].TimeLeft, 0.01f);
        }
    }

    [Fact]
    public void They_move_with_their_object()
    {
        using var app = new Headless();
        var system = new ParticleSystem { Bursts = [1], Direction = 0, Speed = 2, Lifetime = 9, Size = 1, Sprites = [Dot] };
        var thing = Show(system);
        (thing.Position, thing.LocalScale, thing.Angle) = (new(3, 0), new(2), -90);
        app.Step();
        // In a second the particle goes 2 units of an object that is twice as large; then the object moves and turns.
        app.Run(1);
        (thing.Position, thing.Angle) = (new(3, 2), 0);
        // The way flown is kept in the object's space, so it turns along with the object: 3 + 2 ×
        // 2 = 7 to the right, at the new height 2. A particle left behind in the world would be at
        // (3, -4).
        Assert.Equal(new(7, 2), system.Bounds.Center, (a, b) => Vector2.Distance(a, b) < 0.01f);
    }

    [Fact]
    public void Gravity_pulls_down_the_picture_however_the_object_is_turned()
    {
        using var app = new Headless();
        var system = new ParticleSystem { Bursts = [1], Gravity = 1, Lifetime = 9, Sprites = [Dot] };
        Show(system).Angle = 137;
        app.Step();
        app.Run(1);
        // The fall is straight down in the world although positions are local, so gravity has to
        // be turned against the 137 degrees of the object.
        Assert.Equal(new(0, -9.81f / 2), system.Bounds.Center, (a, b) => Vector2.Distance(a, b) < 0.01f);
    }

    [Fact]
    public void Outwards_is_away_from_the_middle_and_evenly_all_round()
    {
        using var app = new Headless();
        foreach (var shape in new[] { default, Shape.Ring((2, 3)), Shape.Circle(3), Shape.Box(4, 6) })
        {
            var system = new ParticleSystem { Bursts = [40], Shape = shape, Speed = 3, Lifetime = 9 };
            Show(system);
            app.Step();
            var quarters = new int[4];
            foreach (var particle in system.Live)
            {
                // With a speed of 3 the product reaches 3 only if the velocity points exactly
                // along the position. The default shape is left out, since a particle in the very
                // middle has no outward direction and normalizing a zero vector gives NaN.
                if (shape != default) Assert.Equal(3, Vector2.Dot(particle.Velocity, Vector2.Normalize(particle.Position)), 0.001f);
                // The signs of x and y form an index from 0 to 3, one for each quarter of the
                // plane.
                quarters[(particle.Velocity.X > 0 ? 1 : 0) + (particle.Velocity.Y > 0 ? 2 : 0)]++;
            }
            // Forty particles make ten a quarter on average; the wide range leaves room for
            // chance.
            Assert.All(quarters, number => Assert.InRange(number, 5, 15));
        }
    }

    [Fact]
    public void Living_ones_can_be_changed_and_taken_away_and_the_others_keep_their_order()
    {
        using var app = new Headless();
        var system = Long(6);
        var ended = 0;
        system.Ended.Add(() => ended++);
        Show(system);
        app.Step();
        // Live gives access to the particles themselves, so writing to an element changes the
        // system. The x values serve as names to recognize the particles by later.
        for (var i = 0; i < 6; i++) system.Live[i].Position = new(i, 0);

        system.Live[4].TimeLeft = system.Live[1].TimeLeft = 0;
        // Setting TimeLeft to zero takes nothing away yet; the next step does, so indices stay
        // valid until then.
        Assert.Equal(6, system.Live.Length);
        app.Step();
        // Filling a gap with the last particle would be quicker but would give 0, 5, 2, 3 or the
        // like; the order must hold.
        Assert.Equal([0, 2, 3, 5], system.Live.ToArray().Select(particle => particle.Position.X));

        // As coins do that arrive one by one, the last first.
        for (var left = 4; left > 0; left--)
        {
            // Ended must not come while a particle is left, only with the step that removes the
            // last one.
            Assert.Equal(0, ended);
            system.Live[left - 1].TimeLeft = 0;
            app.Step();
            Assert.Equal(left - 1, system.Live.Length);
        }
        Assert.Equal((1, false), (ended, system.IsPlaying));
    }

    /// <summary>
    /// Each action strikes a system in the middle of playing. Whatever it does, two seconds later
    /// the same end state must be reached.
    /// </summary>
    public static TheoryData<string, Action<ParticleSystem>> Ends => new()
    {
        { "by itself", _ => { } },
        { "stopped", system => system.Stop() },
        { "played again", system => system.Play() },
        { "switched off", system => system.Active = false },
        { "its object switched off", system => system.Object.Active = false },
        { "its object destroyed", system => system.Object.DestroyNow() },
    };

    [Theory]
    [MemberData(nameof(Ends))]
    public void It_ends_once_however_it_ends(string how, Action<ParticleSystem> end)
    {
        using var app = new Headless();
        var ended = 0;
        var system = new ParticleSystem { Bursts = [3], Rate = 30, Lifetime = 0.3f, RemovesObject = true, Ended = new(() => ended++) };
        var thing = Show(system);
        app.Run(0.5);
        // The burst of 3 has died after 0.3 s, but the stream of 30 a second goes on, so the
        // system still plays.
        Assert.Equal((0, true), (ended, system.IsPlaying));
        end(system);
        app.Run(2);
        // Playing again doesn't count as an end of the first run, and an object destroyed from
        // outside still brings exactly one Ended.
        Assert.True((ended, system.IsPlaying, system.Live.Length, thing.IsDestroyed) == (1, false, 0, true), how);
    }

    [Fact]
    public void Systems_of_one_effect_play_and_end_together()
    {
        using var app = new Headless();
        var log = new List<string>();
        // PlaysAtOnce is off, so nothing moves until Play. Only the part named "first" removes the
        // object, which lets the test see that it waits for the longer ones.
        ParticleSystem Part(string name, float seconds) => new()
        {
            Bursts = [2], Lifetime = seconds, PlaysAtOnce = false, RemovesObject = name == "first", Ended = new(() => log.Add(name)),
        };
        var (first, second, below) = (Part("first", 0.1f), Part("second", 0.2f), Part("below", 0.4f));
        var effect = Show(first, second);
        effect.Add(new SceneObject { Components = [below] });
        app.Run(1);
        Assert.Equal((0, false), (below.Live.Length, effect.IsDestroyed));

        // Play on one system reaches its neighbour on the same object and the one on the child
        // below.
        first.Play();
        app.Step();
        Assert.Equal((2, 2, 2), (first.Live.Length, second.Live.Length, below.Live.Length));
        first.Paused = true;
        app.Run(1);
        // The pause is shared too: the particles below live 0.4 s, yet are there after a whole
        // second.
        Assert.Equal(2, below.Live.Length);
        first.Paused = false;
        app.Run(0.3);
        Assert.Equal((0, 0, 2), (first.Live.Length, second.Live.Length, below.Live.Length));
        // Two of the three have no particles left after 0.3 s, but an end is told only when the
        // whole effect is over.
        Assert.Empty(log);
        app.Run(0.2);
        // The names are sorted, so the test doesn't fix which system tells its end first.
        Assert.Equal(["below", "first", "second"], log.Order());
        Assert.True(effect.IsDestroyed);
    }

    [Fact]
    public void It_can_be_used_before_it_comes_alive_and_while_it_is_off()
    {
        using var app = new Headless();
        var system = new ParticleSystem { Bursts = [4], PlaysAtOnce = false, Lifetime = 9 };
        // Calls before the system is alive must not throw. Emit leaves nothing behind, but Play is
        // remembered: after the first step there are 4 particles, not 0 and not 5.
        system.Emit(1);
        system.Stop();
        system.Paused = false;
        system.Play();
        Assert.Equal(0, system.Live.Length);
        Show(system);
        app.Step();
        Assert.Equal(4, system.Live.Length);
        system.Emit(2);
        Assert.Equal(6, system.Live.Length);
        system.Object.Active = false;
        system.Emit(2);
        // Switching the object off clears the particles, and Emit adds none while it is off.
        Assert.Equal((0, false), (system.Live.Length, system.IsPlaying));
    }

    /// <summary>
    /// Of 4 seconds of life one second is run: game time takes off that second times the scale,
    /// real time takes it whole, and a cover stops even real time.
    /// </summary>
    [Theory]
    [InlineData(false, 0, false, 4)]
    [InlineData(true, 0, false, 3)]
    [InlineData(true, 1, false, 3)]
    [InlineData(false, 0.5f, false, 3.5f)]
    [InlineData(true, 1, true, 4)]
    public void It_follows_game_time_or_real_time_and_rests_under_a_cover(bool realTime, float scale, bool covered, float left)
    {
        using var app = new Headless();
        var system = new ParticleSystem { Bursts = [1], Lifetime = 4, RealTime = realTime };
        Show(system);
        app.Step();
        // Changed only after the first step, so that the particle is already there when time slows
        // or stands still.
        Time.Scale = scale;
        if (covered) App.Cover = Show();
        app.Run(1);
        Assert.Equal(left, system.Live[0].TimeLeft, 0.01f);
    }

    [Fact]
    public void A_steady_stream_leaves_no_garbage()
    {
        using var app = new Headless();
        using var surface = SKSurface.Create(new SKImageInfo(100, 100));
        Scenes.Active.Add(new() { LocalDepth = -10, Components = [new Camera()] });
        var system = new ParticleSystem
        {
            Sprites = [Dot], Rate = 200, Loops = true, Lifetime = (0.5f, 1), Speed = (1, 3), Gravity = 1, Spin = 90,
            Bursts = [new(5, Times: 3, Every: 0.1f)], SizeOverLife = Ease.OutBack, ColorOverLife = age => Color.White.WithAlpha(1 - age),
        };
        Show(system);
        // Painting belongs to the measured frame, so drawing must not allocate either.
        void Run(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                app.Step();
                DrawList.Paint(surface.Canvas, new(100));
            }
        }
        // A warm-up: particles live one second at most, so their number has levelled off and
        // buffers have grown to their lasting size before the count of bytes is taken.
        Run(300);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void They_show_their_sprites_in_turn_with_tint_size_and_place()
    {
        using var app = new Headless(width: 30, height: 40);
        var (dark, white) = (new Sprite(Pixels.Stripes(2, 2, Color.Black)), new Sprite(Pixels.Stripes(2, 2, Color.White)));
        Scenes.Active.Add(new() { LocalDepth = -10, Components = [new Camera { Size = 20 }] });
        var system = new ParticleSystem
        {
            Sprites = [dark, white], FrameRate = 1, Bursts = [1], Lifetime = 4, Size = 20,
            Colors = [new(1, 1, 0)], ColorOverLife = _ => new(1, 0, 1), SizeOverLife = age => 1 - age,
        };
        Show(system);
        Color At(int x, int y) => app.Picture().At(x, y);
        app.Step();
        // A known starting frame makes the later sprite predictable: after 1.5 s at one frame a
        // second the count is 1.5, which shows the second sprite.
        system.Live[0].Frame = 0;
        Assert.Equal(Color.Black, At(15, 20));
        system.Live[0].Position = new(5, 0);
        app.Run(1.5);
        // White sprite times (1, 1, 0) times (1, 0, 1) gives red. At 1.5 of 4 seconds the size is
        // 20 × 0.625 = 12.5, so around x = 20 it covers about 14 to 26: pixel 15 is red, pixel 12
        // is background.
        Assert.Equal(Pixels.Red, At(20, 20));
        Assert.Equal(Pixels.Red, At(15, 20));
        Assert.Equal(Color.Black, At(12, 20));
        // Running backwards for 2 s takes the frame from 1.5 to -0.5, which has to wrap round to
        // the last sprite.
        system.FrameRate = -1;
        app.Run(2);
        Assert.Equal(Pixels.Red, At(20, 20));
    }

    [Fact]
    public void On_a_canvas_they_count_in_its_units_and_lie_where_their_object_does()
    {
        using var app = new Headless(width: 54, height: 96);
        SceneObject Picture(Color color, Area area) => new() { Area = area, Components = [new Image { Sprite = Dot, Color = color }] };
        var system = new ParticleSystem { Sprites = [Dot], Bursts = [1], Lifetime = 9, Size = 400, Direction = 0, Speed = 200 };
        var effect = new SceneObject { Area = Area.Center(0, 0, x: 100), Components = [system] };
        Scenes.Active.Add(new("Canvas")
        {
            Layer = 3,
            Components = [new Canvas()],
            Children = [Picture(Pixels.Red, Area.Fill()), effect, Picture(Pixels.Blue, Area.Center(200, 200, x: 200))],
        });
        // The additional sixtieth is the first frame, which only emits. In the half second after
        // it the particle flies 100 units, from the object's 100 to 200.
        app.Run(0.5 + 1.0 / 60);
        // One pixel is twenty units: the particle reaches from 0 to 400 beside the middle, the blue picture from 100 to 300.
        Assert.Equal("RWWWWWBBBBBBBBBBWWWWWR", app.Picture().Row(48)[26..48]);
        effect.LocalPosition = new(-400, 0);
        app.Step();
        // Pixel 45 lay under the particle before; now that its object has moved left, the red
        // background shows there again.
        Assert.Equal('R', app.Picture().Row(48)[45]);
    }
}
