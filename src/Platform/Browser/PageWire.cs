using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

/// <summary>What is asked of a page. Until there is somebody who answers, it waits.</summary>
sealed class PageWire
{
    readonly List<Action> waiting = [];
    Action<string, JsonObject?, Action<JsonElement>?>? answerer;

    /// <summary>Whether there is somebody who answers.</summary>
    public bool IsOpen => answerer is not null;

    /// <inheritdoc cref="BrowserWire.Ask"/>
    public void Ask(string method, JsonObject? arguments = null, Action<JsonElement>? answered = null)
    {
        if (answerer is null) waiting.Add(() => Ask(method, arguments, answered));
        else answerer(method, arguments, answered);
    }

    /// <summary>Says who answers.</summary>
    public void Open(Action<string, JsonObject?, Action<JsonElement>?> answerer)
    {
        this.answerer = answerer;
        foreach (var ask in waiting) ask();
        waiting.Clear();
    }
}
