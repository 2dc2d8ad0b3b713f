namespace Features.Tests;

public class ContainerTests
{
    [Fact]
    public void The_first_container_of_an_older_game_stays_and_an_empty_parent_goes()
    {
        using var app = new Headless();
        SceneObject first = new("First") { Components = [new TovraSDKGameContainer()] }, second = new("Second") { Components = [new TovraSDKGameContainer()] };
        SceneObject child = new("Child"), parent = new("Parent") { Components = [new AutoDestroyChildlessParents()], Children = [child] };
        foreach (var thing in new[] { first, second, parent }) Scenes.Active.Add(thing);
        app.Step(2);
        Assert.Equal((false, true, false), (first.IsDestroyed, second.IsDestroyed, parent.IsDestroyed));

        child.Destroy();
        app.Step(2);
        Assert.True(parent.IsDestroyed);
        Assert.Same(first, TovraSDKGameContainer.Instance!.Object);
    }
}
