namespace Pelmora.Platform;

/// <summary>The app's own scripts in a page.</summary>
static class PageScript
{
    /// <summary>Runs in each page and frame before anything else. Nobody would see what an alert says or asks, and one after the other holds up the next page.</summary>
    public const string Everywhere = """
        alert = confirm = prompt = () => null;
        postToApp = text => dispatchEvent(new CustomEvent('postToApp', { detail: text }));
        """;

    const string Function = "tell", World = "app";

    // Out of reach for the page's own scripts. It makes everything as large as the interface wants it, and says what happens on which site, but no more
    // than somebody could follow.
    const string Apart = """
        let left = 50;
        const say = (what, text) => self === top && left-- > 0 && tell(`${what}\n${origin}\n${text}`);
        if (self === top) {
          setInterval(() => left = 50, 1000);
          const fit = (more = 0) => document.documentElement && (document.documentElement.style.zoom = innerWidth / screen.width + more, true);
          fit() || new MutationObserver((_, watch) => fit() && watch.disconnect()).observe(document, { childList: true });
          addEventListener('resize', () => { fit(); setTimeout(fit, 100, 1e-4); }); // The first picture in a new size is lost now and then, so there is another.
          addEventListener('keydown', e => e.isTrusted && e.key === 'Tab' && setTimeout(() => document.activeElement === document.body && say('left', e.shiftKey ? 'back' : '')));
          addEventListener('postToApp', e => say('posted', e.detail));
        }
        navigation.addEventListener('navigate', e => {
          if (/^(https?|about|blob|data|javascript):/.test(e.destination.url)) return;
          e.preventDefault();
          say('hooked', e.destination.url);
        });
        """;

    /// <summary>Puts the script into all that a page will show. What it says comes as "Runtime.bindingCalled".</summary>
    public static void Put(PageWire wire)
    {
        wire.Ask("Runtime.enable");
        wire.Ask("Runtime.addBinding", new() { ["name"] = Function, ["executionContextName"] = World });
        wire.Ask("Page.addScriptToEvaluateOnNewDocument", new() { ["source"] = Apart, ["worldName"] = World });
    }
}
