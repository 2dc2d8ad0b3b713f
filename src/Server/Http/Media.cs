using System.Security.Cryptography;

namespace Pelmora.Server;

/// <summary>
/// A picture or clip that the app downloads. It bears the digest of its content as its name, so nobody keeps an old one. The app learns its address
/// by <see cref="Call.AddressOf"/>.
/// </summary>
/// <param name="File">Where it lies.</param>
/// <param name="Name">Its name for the app.</param>
sealed record Media(string File, string Name)
{
    static readonly string assets = System.IO.Path.Combine(AppContext.BaseDirectory, "assets");
    static readonly string[] folders = ["promotion", "art/avatar"];
    static readonly Lazy<Media[]> all = new(() => [.. folders.SelectMany(folder => Directory.GetFiles(System.IO.Path.Combine(assets, folder))).Where(IsWhole).Select(Read)]);

    /// <summary>Where the back end answers with it.</summary>
    public string Path => "/media/" + Name;

    /// <summary>What kind of content it is.</summary>
    public string Type => System.IO.Path.GetExtension(File) is ".png" ? "image/png" : "application/json";

    /// <summary>The file at a path below the assets.</summary>
    public static Media At(string path) => all.Value.Single(media => media.File == System.IO.Path.Combine(assets, path));

    /// <summary>The file that the app knows by a name, or none.</summary>
    public static Media? Named(string name) => all.Value.FirstOrDefault(media => media.Name == name);

    // Drawings lie there in smaller sizes, too, as "name.half.png".
    static bool IsWhole(string file) => !System.IO.Path.GetFileNameWithoutExtension(file).Contains('.');

    static Media Read(string file) => new(file, Convert.ToHexStringLower(SHA256.HashData(System.IO.File.ReadAllBytes(file))) + System.IO.Path.GetExtension(file));
}
