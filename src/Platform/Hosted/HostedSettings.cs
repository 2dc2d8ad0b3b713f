using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>
/// The remote configuration: named values that the back end can change without a new version of the app. Fetched values count
/// once they are activated, then also after a restart; until then the defaults do, and without one the empty text.
/// </summary>
public static class HostedSettings
{
    /// <summary>How old values may usually be before they are fetched again.</summary>
    public static readonly TimeSpan UsualCacheExpiration = TimeSpan.FromHours(12);

    const string KeptKey = "hosted_settings";

    static readonly TimeSpan throttle = TimeSpan.FromMinutes(1);

    static readonly KeptSettings none = new("", default, []);

    static Dictionary<string, string> defaults = [];
    static Task<KeptSettings> active = Task.FromResult(none); // The values of an earlier run are read in the background.
    static KeptSettings? fetched;

    static HostedSettings() => App.OnReset(() => (defaults, active, fetched, LastFetch) = ([], Task.FromResult(none), null, null));

    /// <summary>How the last fetch went, also one of an earlier run.</summary>
    [AllowNull]
    public static SettingsFetch LastFetch
    {
        get => field ?? new(active.Result == none ? FetchStatus.Pending : FetchStatus.Success, FetchedAt: active.Result.FetchedAt);
        private set;
    }

    /// <summary>All keys that have a value.</summary>
    public static IEnumerable<string> Keys => active.Result.Entries.Keys.Union(defaults.Keys);

    /// <summary>The keys that begin with a text.</summary>
    public static IEnumerable<string> KeysWith(string prefix) => Keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal));

    /// <summary>Sets what holds for keys that the back end gives no value: texts, numbers and truth values.</summary>
    public static void SetDefaults(IReadOnlyDictionary<string, object> values) =>
        defaults = values.ToDictionary(entry => entry.Key, entry => Convert.ToString(entry.Value, CultureInfo.InvariantCulture) ?? "");

    /// <summary>A value as text.</summary>
    public static string Text(string key) => active.Result.Entries.GetValueOrDefault(key) ?? defaults.GetValueOrDefault(key) ?? "";

    /// <summary>A value as truth value, false without one; another text fails with a <see cref="FormatException"/>.</summary>
    public static bool Bool(string key) => Text(key) is not "" and var text && bool.Parse(text);

    /// <summary>A value as whole number; another text, also none, fails with a <see cref="FormatException"/>.</summary>
    public static long Long(string key) => long.Parse(Text(key), CultureInfo.InvariantCulture);

    /// <summary>A value as number; another text, also none, fails with a <see cref="FormatException"/>.</summary>
    public static double Double(string key) => double.Parse(Text(key), CultureInfo.InvariantCulture);

    /// <summary>
    /// Fetches the values, unless those that are here are younger than the given time; zero always asks the back end.
    /// Fails with a <see cref="CloudException"/>; <see cref="LastFetch"/> tells more.
    /// </summary>
    public static async Task FetchAsync(TimeSpan cacheExpiration)
    {
        var (last, now) = (LastFetch, App.Clock.GetUtcNow());
        if ((now - last.FetchedAt).Duration() < cacheExpiration)
        {
            LastFetch = new(FetchStatus.Success, FetchedAt: last.FetchedAt);
            await Task.Yield();
            return;
        }
        LastFetch = new(FetchStatus.Pending, FetchedAt: last.FetchedAt);
        try
        {
            fetched = new(HostedApp.ServerName, now, await Wire.Ask("settings", null, null, Read, Wire.Usual));
            LastFetch = new(FetchStatus.Success, FetchedAt: now);
        }
        catch (CloudException e)
        {
            LastFetch = e.Code == (int)AuthError.TooManyRequests
                ? new(FetchStatus.Failure, FetchFailure.Throttled, last.FetchedAt, now + throttle)
                : new(FetchStatus.Failure, FetchFailure.Error, last.FetchedAt);
            throw;
        }
    }

    /// <summary>
    /// Lets the fetched values count, at once; the answer, whether there were new ones, comes later, never inside this call.
    /// </summary>
    public static async Task<bool> ActivateAsync()
    {
        var news = fetched;
        if (news is not null)
        {
            (active, fetched) = (Task.FromResult(news), null);
            Preferences.SetText(KeptKey, JsonSerializer.Serialize(news, KeptFormat.Default.KeptSettings));
        }
        await Task.Yield();
        return news is not null;
    }

    /// <summary>Takes up the values that counted in an earlier run.</summary>
    internal static void Restore()
    {
        if (Preferences.GetText(KeptKey) is not "" and var text) active = Task.Run(() => Parse(text));
    }

    static KeptSettings Parse(string text)
    {
        try
        {
            if (JsonSerializer.Deserialize(text, KeptFormat.Default.KeptSettings) is { Entries: not null } kept && kept.Server == HostedApp.ServerName) return kept;
        }
        catch (JsonException) { } // They will be fetched again.
        return none;
    }

    static Dictionary<string, string>? Read(byte[] body) => JsonSerializer.Deserialize(body, WireJson.Default.SettingsReply)?.Entries;
}

/// <summary>The values that count, and whose they are.</summary>
sealed record KeptSettings(string Server, DateTimeOffset FetchedAt, Dictionary<string, string> Entries);
