/*
 * Checks contacts and the movement of bodies through a running Headless application. Add puts
 * tagged objects with colliders into the active scene, a Listener passes their callbacks on to the
 * test, and Note writes the tag of the other side to the log. The tests then run frames and
 * compare that log, and often the final places, with what is expected. Several callbacks change
 * the scene from inside a contact, so they also fix what the rest of the same step may still
 * report.
 */
namespace Engine.Tests.Contacts;

/// <summary>Calls back on contacts and steps, as the components of a game do.</summary>
class Listener(Action<Contact>? touched = null, Action<Contact>? entered = null, Action? step = null) : Component
{
    protected override void Touched(Contact contact) => touched?.Invoke(contact);
    protected override void Entered(Contact contact) => entered?.Invoke(contact);
    protected override void Step() => step?.Invoke();
}

public class PhysicsTests
{
    readonly List<string> log = [];

    /// <summary>
    /// Logs tags, not names, in the order in which contacts are told, so an equal log means equal
    /// contacts in equal order.
    /// </summary>
    void Note(Contact contact) => log.Add(contact.Other.Tag);

    static SceneObject Add(string tag, Vector2 at, params Component[] components) =>
        Scenes.Active.Add(new(tag) { Tag = tag, LocalPosition = at, Components = components });

    /// <summary>A knife as the game has it: its point lies 0.123 above the blade's box.</summary>
    static SceneObject Knife(Vector2 at, Body body, Component listener) => Add("Knife", at, body, listener,
        new BoxCollider { Size = new(0.1f, 0.277f), Center = new(0, -0.262f) },
        new BoxCollider { Size = new(0.13f, 0.43f), Center = new(0, -0.615f) });

    /// <summary>
    /// At 11 frames a second the knife flies 2.7 units a frame, almost through the wood of 3.2, so
    /// looking only at the places between frames would stick it at random depths.
    /// </summary>
    [Theory]
    [InlineData(240)]
    [InlineData(144)]
    [InlineData(60)]
    [InlineData(31)]
    [InlineData(11)]
    public void A_thrown_knife_sticks_equally_deep_at_any_frame_rate(int rate)
    {
        using var app = new Headless();
        // Declared before it is built because the callback inside captures the variable; it is set
        // by the time a step runs.
        SceneObject wood = null!;
        wood = Add("Wood", new(0, 2), new CircleCollider { Radius = 1.6f },
            new Listener(step: () =>
            {
                wood.Angle += 200 * Time.Delta;
                wood.LocalPosition = new(0, 2 + 0.1f * MathF.Sin((float)Time.Now * 40));
            }));
        var body = new Body { Gravity = 0 };
        SceneObject knife = null!;
        knife = Knife(new(0, -3), body, new Listener(contact =>
        {
            Note(contact);
            // Frozen ends the flight; the new parent then carries the knife along with the
            // turning, shaking wood without changing its distance from the middle.
            body.Frozen = true;
            knife.SetParent(contact.Other, keepWorld: true);
        }));

        // One frame with the knife at rest comes before the push, then one second of flight at the
        // given rate.
        app.Frame(1.0 / rate);
        body.Push(new(0, 30));
        for (int i = 0; i < rate; i++) app.Frame(1.0 / rate);

        Assert.Equal(["Wood"], log);
        // The blade's box stops at the rim of 1.6, and the object's origin lies 0.123 ahead of it,
        // inside the wood.
        Assert.Equal(1.6f - 0.123f, knife.LocalPosition.Length(), 0.004f);
    }

    [Fact]
    public void Contacts_of_one_moment_come_in_the_order_of_their_tags_and_respect_what_the_first_one_did()
    {
        foreach (bool fails in new[] { true, false })
        {
            using var app = new Headless();
            // Knife and Wood are ranked, Stone is not and so comes last. The objects are added in
            // another order, so that the order of creation can't pass the test by chance.
            Physics.Order("Knife", "Wood");
            log.Clear();
            Add("Wood", new(0, 2), new BoxCollider());
            Add("Stone", new(0.1f, 2), new BoxCollider());
            Add("Knife", new(-0.1f, 2), new BoxCollider());
            var box = new BoxCollider();
            Add("Thrown", default, new Body { Gravity = 0, Velocity = new(0, 30) }, box, new Listener(contact =>
            {
                Note(contact);
                // Switching the collider off in the first contact must cancel the two others,
                // though all were met at the same moment.
                if (fails) box.Active = false;
            }));
            app.Step(4);
            Assert.Equal(fails ? ["Knife"] : ["Knife", "Wood", "Stone"], log);
        }
    }

    [Fact]
    public void Anything_may_change_inside_a_contact()
    {
        using var app = new Headless();
        var body = new Body { Gravity = 0, Velocity = new(0, 100) };
        var first = Add("Destroyed", new(0, 2), new BoxCollider());
        var holder = Add("Holder", new(5, 5));
        var second = Add("Moved", new(0, 4), new BoxCollider());
        var third = Add("Turns it back", new(0, 6), new BoxCollider());
        Add("Behind", new(0, 8), new BoxCollider());
        Add("Thrown", default, body, new CircleCollider(), new Listener(contact =>
        {
            Note(contact);
            if (contact.Other == first) first.DestroyNow();
            if (contact.Other == second)
            {
                second.Parent = holder;
                // Made in the way ahead during the step, yet absent from the expected log: the
                // rest of this step doesn't meet it.
                Add("New", new(0, 5), new BoxCollider { Size = new(1, 0.1f) });
            }
            if (contact.Other == third) body.Velocity = -body.Velocity;
        }));
        // A single frame covers 10 units, so all the contacts and the turn happen within one step.
        app.Frame(0.1);
        Assert.Equal(["Destroyed", "Moved", "Turns it back"], log);
        // It meets the third box after 5 units, when half the frame is left, and flies those 5
        // back.
        Assert.Equal(0, body.Object.Position.Y, 0.02f);
        // Setting Parent keeps the local place (0, 4), which below the holder at (5, 5) means (5,
        // 9).
        Assert.Equal(new(5, 9), second.Position);
    }

    [Fact]
    public void A_contact_is_told_once_to_both_sides_until_it_has_ended()
    {
        using var app = new Headless();
        var body = new Body { Gravity = 0, Velocity = new(0, 3) };
        Contact seen = default;
        var apple = Add("Apple", new(0, 2), new CircleCollider { IsTrigger = true }, new Listener(entered: contact => seen = contact));
        Scenes.Active.Add(new("Knife")
        {
            Tag = "Knife",
            Components = [body, new Listener(entered: Note, touched: _ => log.Add("touched"))],
            Children = [new("Blade") { Components = [new BoxCollider(), new Listener(entered: _ => log.Add("blade"))] }],
        });

        app.Run(1);
        // The collider sits on the child, the body on its parent: both are told, the child first.
        // "touched" is missing because the apple is a trigger.
        Assert.Equal(["blade", "Apple"], log);
        // The other side sees the object that carries the body, not the blade whose box was hit.
        Assert.Equal((body.Object, apple), (seen.Other, seen.Mine.Object));
        Assert.True(Vector2.Distance(new(0, 1.5f), seen.Point) < 0.002f, $"{seen}");

        app.Run(1);
        body.Velocity = -body.Velocity;
        app.Run(1.5);
        // After two seconds the knife is well past the apple, so meeting it on the way back counts
        // as a new contact.
        Assert.Equal(["blade", "Apple", "blade", "Apple"], log);
    }

    [Fact]
    public void A_thing_moved_by_others_meets_a_resting_body_in_its_way()
    {
        using var app = new Headless();
        var arm = Add("Arm", default, new BoxCollider { Size = new(0.05f, 1), Center = new(0, 3) });
        Add("Resting", new(0.4f, 3), new Body { Gravity = 0 }, new CircleCollider { Radius = 0.05f }, new Listener(Note));
        app.Step(2);
        Assert.Empty(log);
        // The arm has no body and jumps from x = 0 to 1.5 in one step, past the circle at 0.4.
        // Neither the old nor the new place touches it, only the way between them.
        arm.Angle = -30;
        app.Step(2);
        Assert.Equal(["Arm"], log);
    }

    [Fact]
    public void Bodies_fall_turn_and_are_pushed_in_game_time()
    {
        using var app = new Headless();
        var body = new Body { Gravity = 2, Spin = 90, Frozen = true };
        var thing = Add("Falling", default, body);
        app.Run(1);
        Assert.Equal((Vector2.Zero, 0), (thing.Position, thing.Angle));

        (body.Frozen, body.Spin) = (false, 90);
        body.Push(new(2, 0));
        app.Run(0.5);
        Time.Scale = 0;
        app.Run(0.5);
        Time.Scale = 1;
        app.Run(0.5);
        // Two half seconds count and the one at scale 0 does not: 2 × 1 to the right, half of 2 ×
        // 9.81 down, and 90 degrees of turn.
        Assert.Equal(2, thing.Position.X, 0.001f);
        Assert.Equal(-9.81f, thing.Position.Y, 0.001f);
        Assert.Equal(90, thing.Angle, 0.01f);
        body.FixedAngle = true;
        app.Step();
        Assert.Equal(90, thing.Angle, 0.01f);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        using var app = new Headless();
        var wheel = Add("Wheel", default);
        for (int i = 0; i < 200; i++)
            wheel.Add(new SceneObject { LocalPosition = new(i % 20, i / 20), Components = [new BoxCollider { Size = new(0.5f, 0.5f) }] });
        Add("Floor", new(8, -3), new BoxCollider { Size = new(30, 1) });
        for (int i = 0; i < 5; i++) Add("Flying", new(i * 4, -3), new Body { Gravity = 0, Velocity = new(0, 0.1f) }, new CircleCollider(), new Listener());
        app.Step();
        Turn(); // The first touches make room for all others.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Turn();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        // A full turn brings the wheel back to the same pose, so the second, measured turn repeats
        // the touches of the first. Physics.Step is called directly to leave the rest of a frame
        // out of the count.
        void Turn()
        {
            for (int i = 0; i < 360; i++)
            {
                wheel.Angle += 1;
                Physics.Step();
            }
        }
    }
}
