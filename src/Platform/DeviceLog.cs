namespace Pelmora.Platform;

/// <summary>Who takes the lines that the device's library writes, on any thread.</summary>
public interface IDeviceLogProxy
{
    /// <summary>What happens.</summary>
    void log(string message);

    /// <summary>What may be wrong.</summary>
    void warn(string message);

    /// <summary>What went wrong.</summary>
    void error(string message);

    /// <summary>What only developers want to know.</summary>
    void verbose(string message);

    /// <summary>What only developers of the library want to know.</summary>
    void debug(string message);
}

/// <summary>The log of the device's library; its lines go nowhere until somebody takes them.</summary>
public static class DeviceLog
{
    static DeviceLog() => App.OnReset(() => Proxy = null);

    /// <summary>Who takes the lines.</summary>
    public static IDeviceLogProxy? Proxy { get; private set; }

    /// <summary>Hands all further lines to somebody.</summary>
    public static void SetProxy(IDeviceLogProxy proxy) => Proxy = proxy;
}
