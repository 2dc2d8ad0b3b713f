using System.Security.Cryptography;
using System.Text;

namespace Foundation.Tests;

public class HashTests
{
    static readonly byte[] Digest = SHA256.HashData("x"u8);
    static readonly string Hex = Convert.ToHexString(Digest);
    static readonly string Base64Url = Convert.ToBase64String(Digest).Replace('+', '-').Replace('/', '_');

    public static TheoryData<string?, string?> Names => new()
    {
        { Hex, Hex },
        { Hex.ToLowerInvariant(), Hex },
        { Base64Url, Hex },
        { Base64Url.TrimEnd('='), Hex },
        { new('z', 64), new('Z', 64) },
        { new string('a', 60) + "-b-c", new string('A', 60) + "BC" },
        { new string('a', 63) + "_", null },
        { new string('a', 63) + ".", null },
        { "banner", null },
        { "", null },
        { null, null },
    };

    [Theory]
    [MemberData(nameof(Names))]
    public void Names_as_long_as_a_digest_count_as_one(string? name, string? value)
    {
        Assert.Equal(value is not null, Sha256Hash.IsHash(name, out var hash));
        Assert.Equal(value, hash?.Value);
    }

    [Fact]
    public void Digests_are_compared_by_value_and_texts_by_what_they_say()
    {
        var hash = Sha256Hash.CreateFromStream(new MemoryStream("x"u8.ToArray()));
        Assert.True(hash == new Sha256Hash(Hex) && hash.Equals(Hex) && hash.CompareTo(Hex.ToLowerInvariant()) == 0);
        Assert.False(hash.Equals(Hex.ToLowerInvariant()) || hash == null || hash.Equals((object?)null));
        Assert.Equal(-1, hash.CompareTo("banner"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("some text")]
    public void A_download_is_hashed_on_its_way(string body)
    {
        using var run = new CacheRun();
        run.Server.Files["/a"] = Encoding.UTF8.GetBytes(body);
        using var sink = run.End(DownloadHandlerFileHash.CreateAsync(run.PathOf("new/folder/a"), 4));
        Assert.Equal("download is not finished", Assert.Throws<InvalidOperationException>(() => sink.Hash).Message);
        Assert.True(run.End(new HttpRequestMessage(HttpMethod.Get, run.Server.Url("/a")).SendWebRequestAsync(sink)));
        Assert.Equal(body, File.ReadAllText(run.PathOf("new/folder/a")));
        Assert.Equal(Sha256Hash.CreateFromFile(run.PathOf("new/folder/a")), sink.Hash);
    }

    [Fact]
    public void A_failed_request_is_an_exception_and_a_missing_one_is_false()
    {
        using var run = new CacheRun();
        var failure = run.Failure(new HttpRequestMessage(HttpMethod.Get, run.Server.Url("/a")).SendWebRequestAsync());
        Assert.Equal("download failed: 404 Not Found", failure.Message);
        Assert.False(((HttpRequestMessage?)null).SendWebRequestAsync().Ended());
    }
}
