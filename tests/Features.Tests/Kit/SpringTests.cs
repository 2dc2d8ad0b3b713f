namespace Features.Tests;

public class SpringTests
{
    [Fact]
    public void MarkedLimbsSwingBehindTheirBodyAndComeToRest()
    {
        using var app = new Headless();
        SceneObject tip = new("Tip") { LocalPosition = new(0, 1) }, lower = new("Lower") { LocalPosition = new(0, 1), Children = [tip] };
        var body = new SceneObject("Body") { Components = [new SpringBoneInstance()], Children = [lower] };
        var assigner = new SpringBoneAssigner { springManager = new() };
        Scenes.Active.Add(body);
        Scenes.Active.Add(new("Springs") { Components = [assigner, assigner.springManager] });

        Assert.Single(assigner.GetParentInstances());
        assigner.MarkChildren();
        app.Run(1);
        Assert.Equal(2, assigner.springManager.springBones.Count);
        Assert.Equal((new Vector2(0, 2), 0), (Round(tip.Position), MathF.Round(body.Angle)));

        body.Position = new(0.5f, 0);
        app.Step(2);
        Assert.InRange(tip.Position.X, -0.5f, 0.4f);
        Assert.Equal(1, Vector2.Distance(lower.Position, tip.Position), tolerance: 0.001);
        app.Run(5);
        Assert.Equal(new(0.5f, 2), Round(tip.Position));

        assigner.RemoveAllSprings();
        body.Position = new(5, 0);
        app.Step(2);
        Assert.Equal(new(5, 2), Round(tip.Position));
    }

    [Fact]
    public void ALimbLeansOnWhatIsInItsWay()
    {
        using var app = new Headless();
        var tip = new SceneObject("Tip") { LocalPosition = new(0, 1) };
        var post = new SpringCollider { radius = 0.5f };
        var bone = new SpringBone { child = tip, colliders = [post] };
        Scenes.Active.Add(new("Post") { LocalPosition = new(0.2f, 1), Components = [post] });
        Scenes.Active.Add(new("Limb") { Components = [bone, new SpringManager { springBones = [bone] }], Children = [tip] });
        app.Run(3);
        Assert.InRange(Vector2.Distance(tip.Position, post.Object.Position), 0.45f, 0.6f);
        Assert.True(tip.Position.X < 0);
    }

    static Vector2 Round(Vector2 place) => new(MathF.Round(place.X, 2), MathF.Round(place.Y, 2));
}
