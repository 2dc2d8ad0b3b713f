namespace Pelmora.Platform;

/// <summary>Who takes the lines that the device's library writes, on any thread.</summary>
public interface IDeviceLogProxy
{
    /// <summary>Takes a line that tells what happens.</summary>
    void log(string message);

    /// <summary>Takes a line about something that may be wrong.</summary>
    void warn(string message);

    /// <summary>Takes a line about something that went wrong.</summary>
    void error(string message);

    /// <summary>Takes a line that only developers want to see.</summary>
    void verbose(string message);

    /// <summary>Takes a line that only developers of the library want to see.</summary>
    void debug(string message);
}

/// <summary>The log of the device's library; its lines go nowhere until somebody takes them.</summary>
public static class DeviceLog
{
    static DeviceLog() => App.OnReset(() => Proxy = null);

    /// <summary>Who takes the lines of the device's library; none until somebody does.</summary>
    public static IDeviceLogProxy? Proxy { get; private set; }

    /// <summary>Hands all further lines of the device's library to somebody.</summary>
    public static void SetProxy(IDeviceLogProxy proxy) => Proxy = proxy;
}
