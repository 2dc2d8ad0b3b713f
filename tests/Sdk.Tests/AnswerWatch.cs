using System.Collections.Concurrent;
using System.Reflection;
using Xunit.v3;

[assembly: Sdk.Tests.AnswerWatch]

namespace Sdk.Tests;

/// <summary>
/// Fails a test in which the app looks for something that the back end doesn't send: it may read as 0 without any other harm, and as a rule one of the two has
/// got another name for it. Each is told once, not by all tests that come across it.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
sealed class AnswerWatch : BeforeAfterTestAttribute
{
    /// <summary>The ends of what may be missing.</summary>
    static readonly string[] optional =
    [
        // There isn't one yet, or it isn't the time for it.
        ".profile", ".lastCountryCode", "registerProfile.error_code", "changeTovraEmail.authToken", ".lnurl",
        // This back end never has any.
        ".quests.bundleId", ".quests.landingUrl", ".quests.url", ".profile.registered_at", ".lightningWalletRecs", "Gift.duration", "resolveBuid.action", "resolveBuid.message",
    ];

    /// <summary>What was missing, and whether that is still to be told.</summary>
    static readonly ConcurrentDictionary<string, bool> missing = [];

    public override void Before(MethodInfo methodUnderTest, IXunitTest test) =>
        CloudFunctions.Watch = (function, result) => FakeBackEnd.Invented.ContainsKey("functions/" + function) ? result : new(Watched(function, result.Data));

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        FakeBackEnd.Invented.Clear(); // Not before a test: its constructor may have asked already.
        string[] news = [.. missing.Keys.Where(name => missing.TryUpdate(name, false, true)).Order()];
        Assert.True(news is [], $"The app looks for what the back end doesn't send: {string.Join(", ", news)}");
    }

    static object? Watched(string name, object? value) => value switch
    {
        Dictionary<string, object?> { Count: > 0 } values => new Values(name, values),
        List<object?> list => list.ConvertAll(item => Watched(name, item)),
        _ => value,
    };

    /// <summary>What the app reads by names, which it does through the interface only.</summary>
    sealed class Values(string name, Dictionary<string, object?> sent)
        : Dictionary<string, object?>(sent.Select(pair => KeyValuePair.Create(pair.Key, Watched($"{name}.{pair.Key}", pair.Value)))), IReadOnlyDictionary<string, object?>
    {
        object? IReadOnlyDictionary<string, object?>.this[string key] => Has(key) ? this[key] : throw new KeyNotFoundException($"There is no \"{key}\".");

        bool IReadOnlyDictionary<string, object?>.ContainsKey(string key) => Has(key);

        bool IReadOnlyDictionary<string, object?>.TryGetValue(string key, out object? value) => Has(key) & TryGetValue(key, out value);

        bool Has(string key)
        {
            if (ContainsKey(key)) return true;
            if (!optional.Any($"{name}.{key}".EndsWith)) missing.TryAdd($"{name}.{key}", true);
            return false;
        }
    }
}
