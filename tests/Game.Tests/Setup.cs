// There is one application a process, so tests that run one can't run side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Game.Tests;

static class Setup
{
    /// <summary>Puts a component on an object of its own into the scene.</summary>
    public static T Place<T>(T component) where T : Component
    {
        Scenes.Active.Add(new SceneObject(typeof(T).Name) { Components = [component] });
        return component;
    }

    /// <summary>A toast without looks.</summary>
    public static SceneObject Toast()
    {
        var (box, text) = (new SceneObject("Box") { Components = [new Image()] }, new SceneObject("Text") { Components = [new Label()] });
        return new("Toast") { Components = [new Toast { backgroundTransform = box, messageTransform = text }], Children = [box, text] };
    }
}
