using System.Reflection;

namespace RizizeZUZ;

/// <summary>Tells where the one asset of a settings type lies among those that ship with the app.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ResourceLocationAttribute(string location, bool optional = false) : Attribute
{
    /// <summary>The path, without the ending of a file.</summary>
    public string Location => location;

    /// <summary>Whether the app can do without it; a note for readers, a missing asset is logged all the same.</summary>
    public bool Optional => optional;
}

/// <summary>Settings of which there is one asset, loaded when it is first asked for.</summary>
public abstract class LazySettingsAssetSingleton<T> : SettingsAsset where T : SettingsAsset
{
    static readonly Lazy<string> ResourceLocation = new(FindLocation);

    /// <summary>The asset; none, and a line in the log, when it isn't there. On the main thread only.</summary>
    public static T? Retrieve()
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (Assets.TryGet<T>(ResourceLocation.Value) is { } asset) return asset;
        Log.Error($"failed to load {typeof(T).Name} from Resources at location '{ResourceLocation.Value}' - this is likely due to a missing ResourceLocation attribute or the resource not existing in the Resources folder.");
        return null;
    }

    static string FindLocation()
    {
        if (typeof(T).GetCustomAttribute<ResourceLocationAttribute>() is { } attribute) return attribute.Location;
        Log.Error($"invalid resource attribute on {typeof(T).Name}");
        return "";
    }
}
