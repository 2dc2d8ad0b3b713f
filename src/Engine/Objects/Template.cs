namespace Pelmora.Engine;

/// <summary>An object to copy: a function that builds it anew, so each copy's references point into itself.</summary>
public class Template(Func<SceneObject> build)
{
    SceneObject? sample;
    CancellationToken life;

    /// <summary>The one copy that never enters a scene; read from it what all copies have.</summary>
    public SceneObject Sample
    {
        get
        {
            // Templates are static and a sample can be written to, so each application has its own.
            if (sample is null || life != App.Exit) (sample, life) = (build(), App.Exit);
            return sample;
        }
    }

    /// <summary>
    /// Makes a copy below a parent, or in the active scene. The caller sets its fields before anything in it runs.
    /// </summary>
    /// <param name="parent">The object above the copy.</param>
    /// <param name="at">Where in the world; by default where the template says, seen from the parent.</param>
    /// <param name="set">Sets fields of the copy before it is created.</param>
    public SceneObject Spawn(SceneObject? parent = null, Vector2? at = null, Action<SceneObject>? set = null)
    {
        var copy = build();
        var active = copy.Active;
        copy.Active = false;
        copy.Enter(parent is null ? Scenes.Active : parent.Scene, parent, settle: false);
        try
        {
            if (at is { } place) copy.Position = place;
            set?.Invoke(copy);
        }
        catch
        {
            copy.DestroyNow();
            throw;
        }
        copy.Active = active;
        return copy;
    }
}

/// <summary>A template known by the main component at its top.</summary>
public sealed class Template<T>(Func<SceneObject> build) : Template(build) where T : Component
{
    /// <summary>The component of the one copy that never enters a scene.</summary>
    public new T Sample => Main(base.Sample);

    /// <inheritdoc cref="Template.Spawn"/>
    public T Spawn(SceneObject? parent = null, Vector2? at = null, Action<T>? set = null)
    {
        T main = null!;
        base.Spawn(parent, at, copy =>
        {
            main = Main(copy);
            set?.Invoke(main);
        });
        return main;
    }

    static T Main(SceneObject copy) =>
        copy.Get<T>() ?? throw new InvalidOperationException($"The template {copy.Name} has no {typeof(T).Name}.");
}
