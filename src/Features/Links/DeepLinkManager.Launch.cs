using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

// How other apps on the device are started.
public sealed partial class DeepLinkManager
{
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
            Pelmora.Engine.Log.Info($"error creating launch command for {bundleId}: {e.Message}");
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

        /// <inheritdoc/>
        public void Execute()
        {
            if (_disposed) throw new InvalidOperationException("command was already disposed");
            Pelmora.Engine.Log.Info($"launching android bundle '{_bundleId}'");
            using (this) Device.StartProgram(_launchIntent);
        }

        /// <inheritdoc/>
        public void Dispose() => _disposed = true;

        static string? Find(string bundleId)
        {
            try
            {
                return Device.FindProgram(bundleId);
            }
            catch (Exception)
            {
                Pelmora.Engine.Log.Error($"launch intent for '{bundleId}' was null");
                return null;
            }
        }
    }
}
