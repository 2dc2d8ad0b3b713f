using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

// How pages come and go.
sealed partial class BrowserPage
{
    const string Empty = "about:blank";

    int loads;
    string asked = "";

    // What the browser calls the load that is waited for; the last one that is complete; and the last one that was refused, with the reason.
    string expected = "", complete = "";
    (string Loader, string Reason) refusal;
    bool isGoingBack;
    (int Entry, string Address)? before;

    public bool CanGoBack => before is not null;

    public void Load(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !(uri.Scheme is "http" or "https" || address == Empty))
        {
            Failed("This is no address of a web page.");
            return;
        }
        home = uri;
        Go(address, "Page.navigate", new() { ["url"] = address });
    }

    public void GoBack()
    {
        if (before is var (entry, address)) Go(address, "Page.navigateToHistoryEntry", new() { ["entryId"] = entry }, back: true);
    }

    public void Stop()
    {
        loads++;
        (asked, expected, isGoingBack) = ("", "", false);
        Ask("Page.stopLoading");
    }

    void Go(string address, string method, JsonObject arguments, bool back = false)
    {
        var load = ++loads;
        (asked, expected, isGoingBack) = (address, "", false);
        Started(address);
        if (isMissing) MainThread.Post(() => Loaded(address));
        Wake(() =>
        {
            if (load != loads) return;
            isGoingBack = back;
            Ask(method, arguments, answer =>
            {
                if (load == loads && !back) TakeAnswer(answer);
            });
        });
    }

    void TakeAnswer(JsonElement answer)
    {
        expected = answer.Text("loaderId");
        if (answer.Text("errorText") is { Length: > 0 } error && refusal.Loader != expected) Fail(error);
        else if (expected == "") Finish(); // It is only another place on the same page.
        else Settle();
    }

    void TakeNavigation(JsonElement frame)
    {
        // Besides going back, it can be a page that leads on to another one before it is complete.
        if (frame.Text("id") != Target || !isGoingBack && expected == "") return;
        isGoingBack = false;
        expected = frame.Text("loaderId");
        if (frame.Text("unreachableUrl") != "" && refusal.Loader != expected) Fail("The page can't be reached.");
        else Settle();
    }

    void TakePlaceInPage()
    {
        if (isGoingBack) Finish();
        else ReadHistory();
    }

    void TakeResponse(JsonElement facts)
    {
        if (facts.Text("type") != "Document" || facts.Text("frameId") != Target || facts.Get("response", "status").GetInt32() is not (>= 400 and var status)) return;
        refusal = (facts.Text("loaderId"), $"{status} {facts.Get("response").Text("statusText")}".TrimEnd());
        Settle();
    }

    void TakeLifecycle(JsonElement facts)
    {
        if (facts.Text("name") != "load" || facts.Text("frameId") != Target) return;
        complete = facts.Text("loaderId");
        ReadHistory();
        Settle();
    }

    /// <summary>The browser may tell how a load ended before it tells which one that is.</summary>
    void Settle()
    {
        if (expected == "") return;
        if (refusal.Loader == expected)
        {
            expected = "";
            Refused(refusal.Reason);
        }
        else if (complete == expected) Finish();
    }

    void Fail(string error)
    {
        expected = ""; // What loads now is the browser's own page about it.
        Failed(error);
    }

    void Finish()
    {
        (expected, isGoingBack) = ("", false);
        var load = loads;
        ReadHistory(() =>
        {
            if (load == loads) Loaded(asked);
        });
    }

    void ReadHistory(Action? then = null) => Ask("Page.getNavigationHistory", answered: history =>
    {
        var at = history.Get("currentIndex") is { ValueKind: JsonValueKind.Number } current ? current.GetInt32() - 1 : -1;
        before = null;
        if (at >= 0 && history.Get("entries")[at] is var entry && entry.Text("url") is var address and not Empty) before = (entry.Get("id").GetInt32(), address);
        then?.Invoke();
    });
}
