using System.Text.Json.Serialization;

namespace Engine.Tests;

public sealed partial class AssetsTests : IDisposable
{
    const string Folder = "AssetsTests";

    internal record Rules(int Lives);

    [JsonSerializable(typeof(Rules))]
    sealed partial class RulesFormat : JsonSerializerContext;

    public AssetsTests()
    {
        Add("hello.txt", "Grüße");
        Add("rules.json", """{"Lives":3}""");
        Add("broken.json", """{"Lives":""");
    }

    public void Dispose() => Directory.Delete(OnDisk(""), recursive: true);

    static string OnDisk(string name) => Path.Combine(AppContext.BaseDirectory, "assets", Folder, name);

    static void Add(string name, string content)
    {
        Directory.CreateDirectory(OnDisk(""));
        File.WriteAllText(OnDisk(name), content);
    }

    [Fact]
    public void Files_are_found_by_path()
    {
        Assert.True(Assets.Has($"{Folder}/hello.txt"));
        Assert.Equal("Grüße"u8, Assets.Bytes($"{Folder}/hello.txt"));
        using var stream = Assets.Open($"{Folder}/hello.txt");
        Assert.Equal("Grüße"u8.Length, stream.Length);
    }

    [Fact]
    public void What_is_missing_names_itself_or_is_none()
    {
        Action[] attempts = [() => Assets.Open("no/such"), () => Assets.Bytes("no/such"), () => Assets.Get<Rules>("no/such")];
        Assert.All(attempts, attempt => Assert.Contains("no/such", Assert.Throws<FileNotFoundException>(attempt).Message));
        Assert.Null(Assets.TryGet<Rules>("no/such"));
        Assert.False(Assets.Has(Folder));
    }

    [Fact]
    public void An_object_is_read_once_or_registered()
    {
        Assert.Null(Assets.TryGet<Rules>($"{Folder}/rules"));
        var rules = Assets.Get($"{Folder}/rules", RulesFormat.Default.Rules);
        Assert.Equal(3, rules.Lives);
        Assert.Same(rules, Assets.Get<Rules>($"{Folder}/rules"));
        Assert.Null(Assets.TryGet<Version>($"{Folder}/rules"));

        var ownRules = new Rules(1);
        Assets.Register($"{Folder}/rules", ownRules);
        Assert.Same(ownRules, Assets.Get<Rules>($"{Folder}/rules"));

        Assert.Contains("broken.json", Assert.Throws<InvalidDataException>(() => Assets.TryGet($"{Folder}/broken", RulesFormat.Default.Rules)).Message);
    }

    [Fact]
    public void Pictures_are_decoded_once_and_again_when_they_are_gone()
    {
        File.WriteAllBytes(OnDisk("dot.png"), Pixels.Stripes(3, 2, Pixels.Red).ToPng());

        var dot = Assets.Sprite($"{Folder}/dot.png");
        Assert.Same(dot.Texture, Assets.Texture($"{Folder}/dot.png"));
        dot.Texture.Dispose();
        Assert.Equal(3, Assets.Texture($"{Folder}/dot.png").Width);
        Assert.Contains("hello.txt", Assert.Throws<InvalidDataException>(() => Assets.Texture($"{Folder}/hello.txt")).Message);
    }
}
