using EngineLog = Pelmora.Engine.Log;

namespace TovraSDK;

/// <summary>Lets an authored event write to the console what happens.</summary>
public sealed class LogChannelDebug : T1EventChannel<string>
{
    /// <summary>Writes a line; nobody else is told.</summary>
    public void Log(string message) => Publish(message);

    /// <inheritdoc/>
    public override void Raise(string arg) => EngineLog.Info(arg);
}

/// <summary>Lets an authored event write to the console what may be wrong.</summary>
public sealed class LogChannelWarning : T1EventChannel<string>
{
    /// <inheritdoc cref="LogChannelDebug.Log"/>
    public void Log(string message) => Publish(message);

    /// <inheritdoc/>
    public override void Raise(string arg) => EngineLog.Warning(arg);
}

/// <summary>Lets an authored event write to the console what went wrong.</summary>
public sealed class LogChannelError : T1EventChannel<string>
{
    /// <inheritdoc cref="LogChannelDebug.Log"/>
    public void Log(string message) => Publish(message);

    /// <inheritdoc/>
    public override void Raise(string arg) => EngineLog.Error(arg);
}
