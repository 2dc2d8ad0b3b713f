namespace TovraSDK;

/// <summary>Copies of templates that screens know by name only.</summary>
public static class AssetBundleHelper
{
    /// <summary>Makes a copy in a later frame. Give the task to <c>ReleaseInstantiatedAsset</c> when the copy isn't needed any more.</summary>
    /// <param name="assetReference">The template.</param>
    /// <param name="parent">The object above the copy.</param>
    /// <param name="instantiateInWorldSpace">Whether the template's place is one in the world, and not seen from the parent.</param>
    public static Task<T> InstantiateAsync<T>(ComponentReference<T> assetReference, SceneObject? parent = null, bool instantiateInWorldSpace = false) where T : Component =>
        Instantiate(assetReference, parent, template =>
        {
            if (!instantiateInWorldSpace) return template.Spawn(parent);
            var copy = template.Spawn();
            copy.SetParent(parent, keepWorld: true);
            return copy;
        });

    /// <summary>Makes a copy in a later frame, at a place in the world.</summary>
    public static Task<T> InstantiateAsync<T>(ComponentReference<T> assetReference, Vector2 position, float angle, SceneObject? parent = null) where T : Component =>
        Instantiate(assetReference, parent, At(position, angle, parent));

    /// <summary>Makes a copy at once, at a place in the world: for who can't wait, such as a flight that begins now.</summary>
    public static T Instantiate<T>(ComponentReference<T> assetReference, Vector2 position, float angle, SceneObject? parent = null) where T : Component
    {
        Check(assetReference);
        return Copy(assetReference, At(position, angle, parent));
    }

    static async Task<T> Instantiate<T>(ComponentReference<T> assetReference, SceneObject? parent, Func<Template, SceneObject> spawn) where T : Component
    {
        Check(assetReference);
        await Task.Yield();
        if (parent is { IsDestroyed: true }) throw new OperationCanceledException("The object above the copy is gone.");
        return Copy(assetReference, spawn);
    }

    static Func<Template, SceneObject> At(Vector2 position, float angle, SceneObject? parent) =>
        template => template.Spawn(parent, position, copy => copy.Angle = angle);

    static void Check<T>(ComponentReference<T> assetReference) where T : Component
    {
        ArgumentNullException.ThrowIfNull(assetReference);
        ThreadDetect.ThrowIfNotMainThread();
        if (!assetReference.RuntimeKeyIsValid()) throw new InvalidOperationException($"There is no template {assetReference.RuntimeKey}.");
    }

    static T Copy<T>(ComponentReference<T> assetReference, Func<Template, SceneObject> spawn) where T : Component
    {
        var copy = spawn(Assets.Get<Template>(assetReference.RuntimeKey));
        if (copy.Get<T>() is { } component) return component;
        copy.Destroy();
        throw new InvalidOperationException($"Could not find component {typeof(T)} in {assetReference.RuntimeKey}");
    }
}
