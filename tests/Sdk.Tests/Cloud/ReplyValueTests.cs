using Reply = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Sdk.Tests;

public class ReplyValueTests
{
    static readonly Dictionary<string, Func<Reply, string, object?>> Kinds = new()
    {
        ["int"] = (reply, key) => reply.Int(key),
        ["long"] = (reply, key) => reply.Long(key),
        ["double"] = (reply, key) => reply.Double(key),
        ["decimal"] = (reply, key) => (double)reply.Decimal(key),
        ["flag"] = (reply, key) => reply.Flag(key),
        ["text"] = (reply, key) => reply.Text(key),
        ["text if any"] = (reply, key) => reply.TextIfAny(key),
        ["text or empty"] = (reply, key) => reply.TextOrEmpty(key),
        ["required flag"] = (reply, key) => reply.RequiredFlag(key),
        ["required long"] = (reply, key) => reply.RequiredLong(key),
        ["required double"] = (reply, key) => reply.RequiredDouble(key),
        ["dictionary"] = (reply, key) => reply.Dictionary(key)?.Count,
        ["dictionary if any"] = (reply, key) => reply.DictionaryIfAny(key)?.Count,
        ["dictionaries"] = (reply, key) => reply.Dictionaries(key)?.Count(),
    };

    static readonly Dictionary<string, object?> Nested = [];
    static readonly List<object?> List = [Nested], Mixed = [Nested, 5L];

    public static TheoryData<string, object?, object?> Cases => new()
    {
        { "int", null, 0 }, { "int", 12.5, 12 }, { "int", 13.5, 14 }, { "int", "120", 120 }, { "int", true, 1 },
        { "int", 3_000_000_000L, typeof(OverflowException) }, { "int", "12.5", typeof(FormatException) }, { "int", Nested, typeof(InvalidCastException) },
        { "long", 3_000_000_000L, 3_000_000_000L }, { "long", 2.0, 2L }, { "long", List, typeof(InvalidCastException) },
        { "double", null, 0.0 }, { "double", 2L, 2.0 }, { "double", "2.5", 2.5 }, { "double", "much", typeof(FormatException) },
        { "decimal", 0.25, 0.25 }, { "decimal", "0.25", 0.25 },
        { "flag", null, false }, { "flag", 2L, true }, { "flag", 0.0, false }, { "flag", "tRUE", true }, { "flag", "yes", typeof(FormatException) },
        { "text", null, null }, { "text", "a", "a" }, { "text", 5L, typeof(InvalidCastException) },
        { "text if any", 5L, null }, { "text or empty", 5L, "" }, { "text or empty", "a", "a" },
        { "required flag", true, true }, { "required flag", null, typeof(NullReferenceException) }, { "required flag", "true", typeof(InvalidCastException) },
        { "required long", 5L, 5L }, { "required long", null, typeof(NullReferenceException) }, { "required long", 3.0, typeof(InvalidCastException) },
        { "required double", 3.0, 3.0 }, { "required double", null, typeof(NullReferenceException) }, { "required double", 3L, typeof(InvalidCastException) },
        { "dictionary", Nested, 0 }, { "dictionary", null, null }, { "dictionary", "a", typeof(InvalidCastException) }, { "dictionary if any", "a", null },
        { "dictionaries", List, 1 }, { "dictionaries", "a", null }, { "dictionaries", Mixed, typeof(InvalidCastException) },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void AValueIsReadAsItsKindAllows(string kind, object? value, object? expected)
    {
        object? Read(Dictionary<string, object?> reply) => Kinds[kind](reply, "key");
        if (expected is Type error) Assert.Throws(error, () => Read(new() { ["key"] = value }));
        else Assert.Equal(expected, Read(new() { ["key"] = value }));
        if (value is null && expected is not Type) Assert.Equal(expected, Read([]));
    }

    [Fact]
    public void TheKeysOfADictionaryAreKnownExactly()
    {
        Dictionary<string, object?> one = new() { ["a"] = null }, two = new() { ["a"] = 1, ["b"] = 2 };
        Assert.True(one.HasExactKeys("a"));
        Assert.False(two.HasExactKeys("a"));
        Assert.False(one.HasExactKeys("A"));
        Assert.True(one.CheckHasKeys(_ => Assert.Fail("A build for players doesn't look."), "missing"));
        Assert.Equal(new Dictionary<string, string> { ["5"] = "True" }, new Dictionary<int, bool> { [5] = true }.ToStringDict());
    }
}
