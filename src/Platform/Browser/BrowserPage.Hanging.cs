namespace Pelmora.Platform;

// A page whose script never ends answers to nothing, not even to another address.
sealed partial class BrowserPage
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    Action? next;

    /// <summary>Goes on once the page answers. One that hangs is thrown out before; if that doesn't help, the whole browser is ended.</summary>
    async void Wake(Action then)
    {
        next = then;
        Ask("Runtime.evaluate", new() { ["expression"] = "0" }, _ => GoOn());
        if (Session == "") return; // It is only being made.
        await Pause();
        if (next != then || isDisposed) return;
        Log.Warning("A web page hangs and is thrown out.");
        Ask("Page.crash");
        await Pause();
        if (next == then && !isDisposed) browser!.Kill();

        static async Task Pause() =>
            await Task.Delay(patience, App.Clock, App.Exit).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
    }

    void GoOn()
    {
        var now = next;
        next = null;
        now?.Invoke();
    }

    void TakeCrash()
    {
        if (next is null) End();
        else GoOn();
    }
}
