using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

/// <summary>Takes in all links that lead into the app, and has them answered one after another.</summary>
public sealed class DeepLinkManager : Singleton<DeepLinkManager, DefaultFactory<DeepLinkManager>>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<DeepLinkManager>();

    static SemaphoreSlim HandleQueueSemaphore = new(1, 1);
    static string _currentlyProcessing = "";

    static DeepLinkManager() => App.OnReset(() => (HandleQueueSemaphore, _currentlyProcessing) = (new(1, 1), ""));

    /// <summary>Has a link answered, and tells whether anything took it.</summary>
    /// <param name="link">The link, as it came.</param>
    /// <param name="args">What the handlers need besides the link.</param>
    public async Task<bool> ProcessExternalDeepLinkAsync(string link, EventArgs? args = null)
    {
        if (!App.Running) throw new InvalidOperationException("only valid during play mode");
        var shown = link.WithMaskedCode;
        if (_currentlyProcessing == link)
        {
            log.LogError($"loop detected - already processing '{shown}'");
            return false;
        }
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        log.LogLong($"processing deep link: '{shown}'");
        _currentlyProcessing = link;
        var turn = HandleQueueSemaphore;
        await turn.WaitAsync();
        try
        {
            token.ThrowIfCancellationRequested();
            var processor = DeepLinkEventProcessorConfig.Retrieve() ?? throw new InvalidOperationException("nothing answers links");
            var isHandled = await processor.Handle(DeepLinkInfo.Create(link), args ?? EventArgs.Empty);
            token.ThrowIfCancellationRequested();
            if (isHandled) log.LogVerbose($"received and handled deep link '{shown}'");
            else log.LogLong($"received deep link '{shown}' but it was not handled");
            return isHandled;
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("deep link processing was cancelled");
            return false;
        }
        catch (Exception e)
        {
            log.Log(e, nameof(ProcessExternalDeepLinkAsync));
            return false;
        }
        finally
        {
            turn.Release();
            _currentlyProcessing = "";
        }
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        Links.Arrived += HandleIncomingExternalDeepLinkFireAndForget;
        if (Links.Launch == "") return;
        log.LogVerbose($"app was started with: {Links.Launch.WithMaskedCode}");
        HandleIncomingExternalDeepLinkFireAndForget(Links.Launch);
    }

    /// <summary>Has a link answered that came from outside, without waiting for it.</summary>
    public void HandleIncomingExternalDeepLinkFireAndForget(string link) => _ = ProcessExternalDeepLinkAsync(link);

    // How other apps on the device are started.

    /// <summary>Makes the command that starts another app; answers false when that isn't installed.</summary>
    public static bool CreateAppLaunchCommand(string bundleId, [NotNullWhen(true)] out IDisposableCommand? command)
    {
        try
        {
            command = new AndroidAppLaunchCommand(bundleId);
            return true;
        }
        catch (Exception e)
        {
            Log.Info($"error creating launch command for {bundleId}: {e.Message}");
            command = null;
            return false;
        }
    }

    /// <summary>An app that was asked for isn't on this device.</summary>
    public sealed class NotInstalledException(string bundleId) : Exception($"cannot launch '{bundleId}' because it is not installed");

    /// <summary>Starts another app, once.</summary>
    public sealed class AndroidAppLaunchCommand(string bundleId) : IDisposableCommand
    {
        readonly string _bundleId = bundleId;
        readonly string _launchIntent = Find(bundleId) ?? throw new NotInstalledException(bundleId);
        bool _disposed;

        public void Execute()
        {
            if (_disposed) throw new InvalidOperationException("command was already disposed");
            Log.Info($"launching android bundle '{_bundleId}'");
            using (this) Device.StartProgram(_launchIntent);
        }

        public void Dispose() => _disposed = true;

        static string? Find(string bundleId)
        {
            try
            {
                return Device.FindProgram(bundleId);
            }
            catch (Exception)
            {
                Log.Error($"launch intent for '{bundleId}' was null");
                return null;
            }
        }
    }
}
