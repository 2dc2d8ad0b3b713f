using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pelmora.Platform;

/// <summary>A value as one app of the family holds it.</summary>
/// <param name="BundleId">The app.</param>
/// <param name="ProviderVersionCode">How new the app's part of the store is.</param>
/// <param name="EnvironmentName">The kind of back end that it talks to.</param>
/// <param name="Value">The value, never null.</param>
public readonly record struct TovraPrefItem(string BundleId, int ProviderVersionCode, string EnvironmentName, string Value);

/// <summary>What an app tells the others about itself.</summary>
sealed record FamilyMember(int VersionCode, string? EnvironmentName);

[JsonSerializable(typeof(FamilyMember))]
partial class FamilyFormat : JsonSerializerContext;

/// <summary>
/// Texts by key that each app of the family keeps for itself and all others can read. What is written is there for everybody when
/// the call returns: each value is a file of its own, replaced as a whole, so that the apps need no lock.
/// </summary>
public sealed class FamilyStore
{
    /// <summary>Grows when what the apps keep here changes its meaning.</summary>
    public const int VersionCode = 1;

    readonly Family family;

    /// <summary>Opens the store and introduces this app to the others.</summary>
    /// <param name="family">Whose store it is.</param>
    /// <param name="environmentName">The kind of back end that this app talks to.</param>
    public FamilyStore(Family family, string environmentName)
    {
        this.family = family;
        family.Enter();
        var about = JsonSerializer.SerializeToUtf8Bytes(new(VersionCode, environmentName), FamilyFormat.Default.FamilyMember);
        if (!about.AsSpan().SequenceEqual(Storage.Read(AboutOf(family.Self)))) Storage.Write(AboutOf(family.Self), about, secret: true);
    }

    /// <summary>Whether this app holds the key.</summary>
    public bool Has(string key) => File.Exists(PathOf(family.Self, key));

    /// <summary>This app's own value, or the fallback.</summary>
    public string Read(string key, string fallback = "") => ReadOf(family.Self, key) ?? fallback;

    /// <summary>Stores a value for this app and, if wanted, in place of what every other app on this machine holds.</summary>
    public void Write(string key, string value, bool replicate = false)
    {
        Store(family.Self, key, value);
        if (!replicate) return;
        foreach (var sister in family.Sisters.Where(family.IsInstalled))
        {
            Try(sister, "written", () => Store(sister, key, value));
        }
    }

    /// <summary>Forgets this app's own value.</summary>
    public void Delete(string key) => File.Delete(PathOf(family.Self, key));

    /// <summary>What the apps hold under a key: this one first, then the others. Who doesn't have it or can't be read is left out.</summary>
    public List<TovraPrefItem> Query(string key)
    {
        List<TovraPrefItem> found = [];
        foreach (var app in family.Sisters.Where(family.IsInstalled).Prepend(family.Self))
        {
            Try(app, "read", () =>
            {
                if (ReadOf(app, key) is { } value) found.Add(Item(app, value));
            });
        }
        return found;
    }

    TovraPrefItem Item(string bundleId, string value)
    {
        FamilyMember? about = null;
        Try(bundleId, "identified", () =>
            about = Storage.Read(AboutOf(bundleId)) is { } content ? JsonSerializer.Deserialize(content, FamilyFormat.Default.FamilyMember) : null);
        return new(bundleId, about?.VersionCode ?? 0, about?.EnvironmentName ?? "", value);
    }

    string AboutOf(string bundleId) => Path.Combine(family.FolderOf(bundleId), "app.json");

    string? ReadOf(string bundleId, string key) => Storage.Read(PathOf(bundleId, key)) is { } value ? Encoding.UTF8.GetString(value) : null;

    void Store(string bundleId, string key, string value)
    {
        if (!Storage.Write(PathOf(bundleId, key), Encoding.UTF8.GetBytes(value), secret: true)) throw new IOException("The value can't be kept.");
    }

    // A key is a file name, so nothing else may be in it.
    string PathOf(string bundleId, string key) => key != "" && key.All(char.IsAsciiLetterOrDigit)
        ? Path.Combine(family.FolderOf(bundleId), key)
        : throw new ArgumentException("A key consists of letters and digits.", nameof(key));

    // No message of an exception: it would tell the user's name, and the device's log is copied to the back end.
    static void Try(string bundleId, string what, Action work)
    {
        try { work(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            DeviceLog.Proxy?.warn($"The store of {bundleId} could not be {what}: {e.GetType().Name}");
        }
    }
}
