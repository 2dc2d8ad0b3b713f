using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

// What is set up once for all pages, and what the browser tells of them.
sealed partial class BrowserPage
{
    const string Function = "tell", World = "app";

    // Runs in every page, out of reach for the page's own scripts. It tells the app what happens and on which site, but not more often than somebody
    // could follow.
    const string Script = """
        let left = 50;
        const say = (what, text) => left-- > 0 && tell(`${what}\n${origin}\n${text}`);
        if (self === top) {
          setInterval(() => left = 50, 1000);
          const fit = () => document.documentElement && (document.documentElement.style.zoom = ZOOM, true);
          fit() || new MutationObserver((_, watch) => fit() && watch.disconnect()).observe(document, { childList: true });
          addEventListener('keydown', e => e.isTrusted && e.key === 'Tab' && setTimeout(() => document.activeElement === document.body && say('left', e.shiftKey ? 'back' : '')));
          addEventListener('postToApp', e => say('posted', e.detail));
        }
        navigation.addEventListener('navigate', e => {
          if (/^(https?|about|blob|data|javascript):/.test(e.destination.url)) return;
          e.preventDefault();
          if (self === top) say('hooked', e.destination.url);
        });
        """;

    string script = "";
    float zoom = 1;

    void Prepare()
    {
        Ask("Page.setLifecycleEventsEnabled", new() { ["enabled"] = true });
        Ask("Network.enable");
        Ask("Runtime.enable");
        Ask("Fetch.enable", new() { ["patterns"] = new JsonArray(new JsonObject { ["resourceType"] = "Document" }) });
        Ask("Runtime.addBinding", new() { ["name"] = Function, ["executionContextName"] = World });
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
            case "Page.javascriptDialogOpening": Ask("Page.handleJavaScriptDialog", new() { ["accept"] = true }); break; // Whether to leave the page.
            case "Network.responseReceived": TakeResponse(facts); break;
            case "Fetch.requestPaused": AnswerRequest(facts); break;
            case "Runtime.bindingCalled": TakeCall(facts.Text("payload")); break;
            case "Inspector.targetCrashed": TakeCrash(); break;
        }
    }
}
