namespace Pelmora.Platform;

/// <summary>Tells players to go on in their browser, which can't tell when they close it: so they can give up here.</summary>
public sealed class BrowserWindow : Component
{
    /// <summary>Where the application puts what the window looks like.</summary>
    public const string TemplatePath = "Continue in Browser";

    /// <summary>What gives up.</summary>
    public required Button cancelButton { get; init; }

    internal static BrowserWindow Open(Action cancel)
    {
        var window = Assets.Get<Template<BrowserWindow>>(TemplatePath).Spawn(set: window => window.cancelButton.Clicked.Add(cancel));
        window.Object.Keep();
        return window;
    }

    internal void Close() => Object.Destroy();
}
