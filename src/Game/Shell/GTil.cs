using System.Text.Json;

namespace Velkard;

/// <summary>Fetches six values that a server may give the game at its start, and stores them as text.</summary>
public static class GTil
{
    static readonly string[] keys = ["ba", "ia", "ra", "bi", "ii", "ri"];

    static GTil() => App.OnReset(() => Server = "");

    /// <summary>The host name of the server that is asked for the values; empty asks none.</summary>
    public static string Server { get; set; } = "";

    /// <summary>Begins to fetch the values, for as long as a component lives.</summary>
    public static void Init(Component component)
    {
        if (Server != "") component.Run(PushInfo($"http://{Server}/games/velkard_analytic.txt"));
    }

    /// <summary>Fetches the values from an address. Whatever goes wrong, what was stored before stays.</summary>
    public static IEnumerator<Wait> PushInfo(string url)
    {
        var request = Web.Get(url);
        yield return Wait.Until(() => request.IsCompleted);
        if (request.Result is { Succeeded: true, Text: var text }) Store(text);
    }

    static void Store(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            if (json.RootElement.ValueKind != JsonValueKind.Object) return;
            foreach (var key in keys)
            {
                if (json.RootElement.TryGetProperty(key, out var value)) Preferences.SetText(key, value.ToString());
            }
        }
        catch (JsonException) { }
    }
}
