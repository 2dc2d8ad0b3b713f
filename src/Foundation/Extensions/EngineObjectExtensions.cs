namespace RizizeZUZ;

/// <summary>The beginning and the end of objects, components and textures.</summary>
public static class EngineObjectExtensions
{
    /// <summary>Removes a thing: an object or component at the end of the frame, a texture at once.</summary>
    public static void SmartDestroy(this IMortal obj)
    {
        switch (obj)
        {
            case SceneObject whole: whole.Destroy(); break;
            case Component part: part.Destroy(); break;
            case IDisposable asset: asset.Dispose(); break;
        }
    }

    /// <summary>
    /// Removes a thing, if there is one and it isn't gone: an object or component at the end of the frame, a texture at once.
    /// </summary>
    public static void SafeDestroy(this IMortal? obj) => obj.Alive()?.SmartDestroy();

    /// <summary>Makes a copy below a parent, placed there as the template says.</summary>
    public static SceneObject InstantiateWithTemplateLink(this Template template, SceneObject? parent) => template.Spawn(parent);

    /// <inheritdoc cref="InstantiateWithTemplateLink(Template, SceneObject?)"/>
    public static T InstantiateWithTemplateLink<T>(this Template<T> template, SceneObject? parent) where T : Component => template.Spawn(parent);
}
