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
        Near(new(95, 45), corner.Position);

        screen.Area!.Size = new(400, 300);
        Assert.Equal(new(380, 280), fill.Area.Size);
        Near(new(195, 145), corner.Position);

        corner.LocalPosition = new(0, 0);
        Near(new(-200, -150), corner.Area!.Position);
        fill.Area.Size = new(100, 100);
        Assert.Equal(new(-300, -200), fill.Area.Extra);
    }

    [Fact]
    public void An_object_without_size_still_has_a_place()
    {
        var parent = new SceneObject { LocalScale = Vector2.Zero, LocalPosition = new(1, 1) };
        var child = parent.Add(new());
        child.Position = new(4, 4);
        Near(new(1, 1), child.Position);
        Assert.False(float.IsNaN(child.LocalPosition.X));
    }
}
