namespace Pelmora.Server;

/// <summary>A picture that players can take as their avatar.</summary>
/// <param name="Name">What a profile remembers, for good: the picture may be drawn anew.</param>
/// <param name="Picture">The picture.</param>
sealed record Avatar(string Name, Media Picture)
{
    /// <summary>What the app calls it: the hash of the picture, by which the app checks what it has fetched.</summary>
    public string Hash => Path.GetFileNameWithoutExtension(Picture.Name);
}

/// <summary>All avatars, in the order in which they are shown. Each has a drawing of its name in "assets/art/avatar".</summary>
static class Avatars
{
    static readonly string[] names =
        ["chef", "doughnut", "watermelon", "apple", "cheese", "avocado", "pizza", "mushroom", "carrot", "cupcake", "egg", "cleaver"];

    // Read at the first need, so that no start waits for them.
    static readonly Lazy<Avatar[]> all = new(() => [.. names.Select(name => new Avatar(name, Media.At($"art/avatar/{name}.png")))]);

    public static Fields Answer(Call call) => new()
    {
        ["categories"] = new[]
        {
            new Fields
            {
                ["category"] = "Kitchen",
                ["avatars"] = all.Value.Select((avatar, place) => new Fields { ["hash"] = avatar.Hash, ["url"] = call.AddressOf(avatar.Picture.Path), ["sort"] = place }),
            },
        },
    };

    /// <summary>The avatar that the app calls by its hash, or none.</summary>
    public static Avatar? Find(string hash) => all.Value.FirstOrDefault(avatar => avatar.Hash == hash);

    /// <summary>The avatar that a profile remembers, or none: only a later game may know it.</summary>
    public static Avatar? Named(string name) => all.Value.FirstOrDefault(avatar => avatar.Name == name);
}
