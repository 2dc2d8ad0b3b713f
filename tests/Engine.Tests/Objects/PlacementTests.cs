/*
 * Checks how an object's place, angle, scale and depth in the world follow from its local values
 * and its parents, and what a change of parent keeps. Each test builds a small tree, changes one
 * part and reads the derived values back. Only the callback test starts a Headless application and
 * works in the active scene; points are compared through Near, which forgives rounding.
 */
namespace Engine.Tests.Objects;

public class PlacementTests
{
    static void Near(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 0.001f, $"{expected} is not {actual}");

    [Fact]
    public void A_new_parent_keeps_either_the_local_or_the_world_placement()
    {
        var parent = new SceneObject { LocalPosition = new(3, 1), LocalAngle = 90, LocalScale = new(2), LocalDepth = 5 };
        var child = new SceneObject { LocalPosition = new(1, 0), LocalAngle = 10 };
        parent.Add(child);
        // Scale applies first, then rotation, then translation: (1, 0) doubles to (2, 0), turns to
        // (0, 2) and lands at (3, 1) + (0, 2).
        Near(new(3, 3), child.Position);
        Assert.Equal(100, child.Angle);

        child.SetParent(null, keepWorld: true);
        Near(new(3, 3), child.LocalPosition);
        Assert.Equal((100, 5, new(2)), (child.LocalAngle, child.LocalDepth, child.LocalScale));

        child.SetParent(parent, keepWorld: true);
        Near(new(1, 0), child.LocalPosition);
        parent.LocalAngle = 0;
        Near(new(5, 1), child.Position);
    }

    [Fact]
    public void Areas_follow_their_parents_also_while_inactive()
    {
        var fill = new SceneObject { Area = Area.Fill(10) };
        var corner = new SceneObject { Area = Area.At(Vector2.One, Vector2.One, 40, 20, -5, -5) };
        var screen = new SceneObject { Active = false, Area = Area.Center(200, 100), Children = [fill, corner] };
        Assert.Equal(new(180, 80), fill.Area!.Size);
        // Half of 200 by 100 puts the corner at (100, 50) from the middle; the offset of -5 each
        // way leaves (95, 45).
        Near(new(95, 45), corner.Position);

        screen.Area!.Size = new(400, 300);
        Assert.Equal(new(380, 280), fill.Area.Size);
        Near(new(195, 145), corner.Position);

        corner.LocalPosition = new(0, 0);
        Near(new(-200, -150), corner.Area!.Position);
        fill.Area.Size = new(100, 100);
        // Extra is the size beyond the parent's: 100 - 400 and 100 - 300.
        Assert.Equal(new(-300, -200), fill.Area.Extra);
    }

    [Fact]
    public void An_object_without_size_still_has_a_place()
    {
        var parent = new SceneObject { LocalScale = Vector2.Zero, LocalPosition = new(1, 1) };
        var child = parent.Add(new());
        child.Position = new(4, 4);
        // Below a zero scale every local position lands on the parent, so the assignment can't
        // take effect; it must only not leave NaN behind.
        Near(new(1, 1), child.Position);
        Assert.False(float.IsNaN(child.LocalPosition.X));
    }

    sealed class Watcher(List<Vector2> places) : Component
    {
        protected override void Enabled() => places.Add(Object.Position);
        protected override void ParentChanged() => places.Add(Object.Position);
    }

    [Fact]
    public void Callbacks_of_a_move_see_the_placement_that_is_kept()
    {
        using var app = new Headless();
        List<Vector2> places = [];
        var (off, on) = (Scenes.Active.Add(new() { Active = false }), Scenes.Active.Add(new() { LocalPosition = new(5, 0) }));
        var thing = off.Add(new() { LocalPosition = new(1, 1), Components = [new Watcher(places)] });
        thing.SetParent(on, keepWorld: true);
        thing.SetParent(null, keepWorld: true);
        // Were a callback run before the local position is converted, the first move would report
        // (6, 1), the sum of both places.
        Assert.Equal([new(1, 1), new(1, 1)], places);
    }

    [Theory]
    [InlineData(-1, 1)]
    [InlineData(2, -2)]
    [InlineData(-1, -1)]
    public void What_is_kept_in_the_world_stays_the_same_below_a_mirrored_parent(float x, float y)
    {
        var mirror = new SceneObject { LocalScale = new(x, y), LocalPosition = new(2, 0) };
        var thing = new SceneObject { LocalPosition = new(1, 1), LocalAngle = 30 };
        // A second point, one unit along the object's own x axis, shows a flipped axis that
        // position and angle alone would miss.
        var tip = thing.ToWorld(Vector2.UnitX);
        thing.SetParent(mirror, keepWorld: true);
        Assert.Equal(30, thing.Angle, 0.001f);
        Near(tip, thing.ToWorld(Vector2.UnitX));
    }
}
