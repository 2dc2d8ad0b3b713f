using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

// What is set up once for all pages, and what the browser tells of them.
sealed partial class BrowserPage
{
    const string PostFunction = "postToApp", HookFunction = "hooked", LeaveFunction = "left", World = "app";

    // Runs in every page, out of reach for the page's own scripts.
    const string Script = """
        if (self === top) {
          const fit = () => document.documentElement && (document.documentElement.style.zoom = ZOOM, true);
          fit() || new MutationObserver((_, watch) => fit() && watch.disconnect()).observe(document, { childList: true });
          addEventListener('keydown', e => e.isTrusted && e.key === 'Tab' && setTimeout(() => document.activeElement === document.body && left(e.shiftKey ? 'back' : '')));
        }
        navigation.addEventListener('navigate', e => {
          if (/^(https?|about|blob|data|javascript):/.test(e.destination.url)) return;
          e.preventDefault(); // The browser would ask whether to open another program, unseen, and wait for the answer.
          hooked(e.destination.url);
        });
        """;

    string script = "";
    float zoom = 1;

    void Prepare()
    {
        Ask("Page.enable");
        Ask("Page.setLifecycleEventsEnabled", new() { ["enabled"] = true });
        Ask("Network.enable");
        Ask("Runtime.enable");
        Ask("Fetch.enable", new() { ["patterns"] = new JsonArray(new JsonObject { ["resourceType"] = "Document" }) });
        Ask("Runtime.addBinding", new() { ["name"] = PostFunction });
        Ask("Runtime.addBinding", new() { ["name"] = HookFunction, ["executionContextName"] = World });
        Ask("Runtime.addBinding", new() { ["name"] = LeaveFunction, ["executionContextName"] = World });
        Ask("Emulation.setTouchEmulationEnabled", new() { ["enabled"] = true });
        Ask("Emulation.setFocusEmulationEnabled", new() { ["enabled"] = true });
        SetScript();
    }

    void SetScript()
    {
        if (script != "") Ask("Page.removeScriptToEvaluateOnNewDocument", new() { ["identifier"] = script });
        Ask("Page.addScriptToEvaluateOnNewDocument", new() { ["source"] = Script.Replace("ZOOM", Text(zoom)), ["worldName"] = World },
            added => script = added.Text("identifier"));
    }

    internal void Take(string name, JsonElement facts)
    {
        switch (name)
        {
            case "Page.frameNavigated": TakeNavigation(facts.Get("frame")); break;
            case "Page.navigatedWithinDocument" when facts.Text("frameId") == Target: TakePlaceInPage(); break;
            case "Page.lifecycleEvent": TakeLifecycle(facts); break;
            case "Page.windowOpen": openedAddress = facts.Text("url"); break;
            case "Page.javascriptDialogOpening": Ask("Page.handleJavaScriptDialog", new() { ["accept"] = facts.Text("type") is "alert" or "beforeunload" }); break;
            case "Network.responseReceived": TakeResponse(facts); break;
            case "Fetch.requestPaused": AnswerRequest(facts); break;
            case "Runtime.executionContextCreated": TakePlace(facts.Get("context")); break;
            case "Runtime.executionContextDestroyed": places.Remove(facts.Get("executionContextId").GetInt32()); break;
            case "Runtime.executionContextsCleared": places.Clear(); break;
            case "Runtime.bindingCalled": TakeCall(facts); break;
            case "Inspector.targetCrashed": TakeCrash(); break;
        }
    }
}
