using EngineLog = Pelmora.Engine.Log;

namespace TovraSDK;

/// <summary>Lets an authored event write to the console what happens.</summary>
public sealed class LogChannelDebug() : LogChannel(LogLevel.Info);

/// <summary>Lets an authored event write to the console what may be wrong.</summary>
public sealed class LogChannelWarning() : LogChannel(LogLevel.Warning);

/// <summary>Lets an authored event write to the console what went wrong.</summary>
public sealed class LogChannelError() : LogChannel(LogLevel.Error);

/// <summary>Writes what is published on it to the console; nobody else is told.</summary>
public abstract class LogChannel(LogLevel level) : T1EventChannel<string>
{
    /// <summary>Writes a line.</summary>
    public void Log(string message) => Publish(message);

    public override void Raise(string arg) => EngineLog.Write(level, arg);
}
